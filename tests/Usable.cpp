// What keeps a player from using a dialog.
#include "engine/scene/TemplateNode.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/ScrollRect.h"
#include "engine/ui/Scrollbar.h"
#include "engine/ui/Toggle.h"
#include "engine/ui/layout/LayoutGroup.h"
#include "engine/view/Pictures.h"
#include "engine/view/Screen.h"
#include "game/shell/maindialog/VMainDialogUiElement.h"
#include "tests/Looks.h"
#include "tests/Touchable.h"
#include "tests/journeys/Answers.h"

namespace {
// Tolerance in pixels wherever edges are compared, so that a hairline does not count as a flaw.
constexpr float slack = 2;

// A millimetre of a phone is 16 pixels.
constexpr float leastButton = 96, leastLetters = 27;

// What may be smaller, and why.
constexpr std::array smallButtons = {
    "open",                                     // the testers' handle
    "btnClaim",                                 // of the pass: the card around it does the same
    "plates[0]",                                // a player's row, where a ranking stands beside something else
    "asked",                                    // a bar that explains itself
    "txtId",     "txtIdNoPet", "channelTxtId",  // words that can be copied
};

struct Shown {
    Graphic* graphic;
    Box area;  // in the world; of a text only its letters
    Box clip;
};

// The node counts as within itself.
bool isWithin(const SceneObject& node, const Ref<SceneObject>& other) {
    return &node == other.get() || node.IsBelow(other);
}

// The nearest one that moves this node.
Ref<ScrollRect> scrollerOf(const SceneObject& node) {
    for (Ref<SceneObject> above = node.Parent(); above; above = above->Parent())
        if (auto scroller = above->Get<ScrollRect>(); scroller && scroller->content)
            if (isWithin(node, scroller->content->object)) return scroller;
    return nullptr;
}

// Edge parts of the main dialog may be moved away on purpose; then neither they nor what is below
// them is judged.
bool hasSlidOut(const SceneObject& node) {
    auto edge = node.GetAbove<VMainDialogUiElement>();
    return edge && edge->moved();
}

bool isSeen(const Surroundings& in) { return in.alpha > 0.01f && in.clip.w > 0 && in.clip.h > 0; }

Box lettersOf(const Text& text) {
    const Box room = text.Rectangle().Area();
    const Vector2 size = text.ShownSize();
    // The alignment counts as 0, 1 or 2 halves of the free width: with 100 of room and 40 of
    // letters the text begins at 0, 30 or 60. In height it is always centred.
    return {room.x + (room.w - size.x) * static_cast<float>(text.align) / 2, room.Center().y - size.y / 2, size.x,
            size.y};
}

// Unseen, and as wide as the screen: it keeps touches off the rest while a panel waits for a choice.
bool isCurtain(const Graphic& graphic) {
    auto* image = dynamic_cast<const Image*>(&graphic);
    const bool isUnseen = image && !image->texture && image->Shown().empty();
    return isUnseen && image->Rectangle().WorldArea().w >= Screen::world.w - slack;
}

// Does all its work in the constructor and leaves the result in flaws. The first loop collects the
// visible graphics of the dialog from back to front, and only then do the checks begin, because
// they compare a graphic with those drawn after it and need the whole list.
class Inspection {
public:
    explicit Inspection(const Ref<SceneObject>& dialog) {
        for (const engine::Seen& seen : engine::everythingSeen()) {
            auto* graphic = dynamic_cast<Graphic*>(seen.renderer);
            // Graphics outside the dialog are not listed, so they are not judged. They can still
            // block a touch, because isTouched asks the canvas and not this list.
            if (!graphic || !isSeen(seen.in) || graphic->color.a <= 0.01f || !isWithin(*graphic->object, dialog))
                continue;
            auto* text = dynamic_cast<Text*>(graphic);
            if (text && text->text.empty()) continue;
            if (hasSlidOut(*graphic->object)) continue;
            const Box own = text ? lettersOf(*text) : graphic->Rectangle().Area();
            // The size before the push is the index this graphic is about to get. Without a
            // curtain the index stays 0, and nothing counts as behind it.
            if (isCurtain(*graphic)) curtain_ = shown_.size();
            shown_.push_back({graphic, seen.in.world.Around(own), seen.in.clip});
        }
        if (!dialog->Active()) flaw(*dialog, "is not shown");
        for (size_t i = 0; i < shown_.size(); ++i) {
            if (auto* text = dynamic_cast<Text*>(shown_[i].graphic)) checkText(*text, i);
            if (auto* image = dynamic_cast<Image*>(shown_[i].graphic)) checkImage(*image, shown_[i]);
        }
        checkBelow(*dialog);
        // What lies behind a curtain is no flaw by itself, as long as something in the dialog can
        // be touched.
        if (isCurtained_ && !isAnyReached_) flaw(*dialog, "cannot be touched anywhere");
    }
    List<std::string> flaws;

private:
    void flaw(const SceneObject& node, const std::string& what) {
        // A node without a written origin is reported by its name alone.
        flaws.push_back(Format("{0} \"{1}\" {2}", node.written ? node.written->at : "", node.name, what));
    }

    void checkText(const Text& text, size_t index) {
        const SceneObject& node = *text.object;
        if (text.text.find("TID_") != std::string::npos) flaw(node, "shows the id " + text.text);
        const Vector2 beyond = text.ShownSize() - text.Rectangle().Size();
        constexpr float leading = 16;  // lines are higher than their letters
        // In height more is allowed than in width: a text 10 pixels too wide is a flaw, one 10
        // pixels too high is not.
        if (beyond.x > slack || beyond.y > leading) flaw(node, "has no room for " + text.text);
        checkInView(shown_[index]);
        checkUncovered(text, index);
        checkLegible(text, shown_[index]);
        checkKeepsOffEdges(text, shown_[index]);
    }

    // Letters keep off the edges of their plate. With an outline they may lie over them, as numbers do in cells.
    void checkKeepsOffEdges(const Text& text, const Shown& shown) {
        constexpr float leastMargin = 4;
        if (Theme::Text(text.style.empty() ? "body" : text.style).outline > 0) return;
        for (Ref<SceneObject> above = text.object->Parent(); above; above = above->Parent()) {
            const auto plate = above->Get<Image>();
            // The plate is the nearest image above whose picture name begins with "@". Other
            // images on the way are passed over, and after the first plate the search ends.
            if (!plate || !plate->Shown().starts_with("@")) continue;
            // Half of the free width, as if the text were centred: letters 194 wide on a plate of
            // 200 leave 3, which is too little.
            const float margin = (plate->Rectangle().WorldArea().w - shown.area.w) / 2;
            if (margin < leastMargin) flaw(*text.object, Format("is as wide as its plate: {0}", text.text));
            return;
        }
    }

    // Letters that have to shrink stay legible by themselves.
    void checkLegible(const Text& text, const Shown& shown) {
        if (text.style.starts_with("tool")) return;  // for people at a desk
        const TextStyle& style = Theme::Text(text.style.empty() ? "body" : text.style);
        const float size = text.fontSize > 0 ? text.fontSize : static_cast<float>(style.size);
        // The height in the world divided by the height in the text's own measure is the scale. A
        // size of 40 whose letters are 50 high by themselves and 30 in the world is seen as 24,
        // and 24 is reported.
        const float letters = size * shown.area.h / lettersOf(text).h;
        if (letters < leastLetters - 0.5f)
            flaw(*text.object, Format("has letters of only {0} pixels", RoundToInt(letters)));
    }

    // Something drawn between two texts, such as a bubble or a pinned row, is meant to cover the first.
    void checkUncovered(const Text& text, size_t index) {
        const Box area = shown_[index].area.Common(shown_[index].clip);
        // Begins after the text itself, since only what is drawn later can cover it.
        for (size_t i = index + 1; i < shown_.size(); ++i) {
            const Box common = area.Common(shown_[i].area).Common(shown_[i].clip);
            if (common.w <= 0 || common.h <= 0) continue;
            // A picture ends the whole search, not just this step: texts above it are not compared
            // with this one.
            if (auto* image = dynamic_cast<Image*>(shown_[i].graphic); image && !image->Shown().empty()) return;
            auto* other = dynamic_cast<Text*>(shown_[i].graphic);
            // Two texts with the same words may overlap.
            if (!other || other->text == text.text) continue;
            const float smaller = std::min(area.w * area.h, shown_[i].area.w * shown_[i].area.h);
            // Measured against the smaller of the two: texts of 2000 and 800 square pixels may
            // share up to 400. The flaw is noted for the upper one.
            if (common.w * common.h > smaller / 2) flaw(*other->object, "lies on " + text.text);
        }
    }

    void checkImage(const Image& image, const Shown& shown) {
        const SceneObject& node = *image.object;
        // With a texture or a material there is no picture name to judge.
        if (image.texture || image.material) return;
        if (image.Shown().empty()) {
            // Only a childless node written as an image is expected to have a picture. Buttons and
            // curtains may do without, since they can serve for touch alone.
            const bool wantsOne = node.written && node.written->kind == "image" && node.ChildCount() == 0;
            if (wantsOne && !node.Get<Button>() && !isCurtain(image)) flaw(node, "has no picture");
            return;
        }
        if (!Pictures::Has(image.Shown())) flaw(node, "shows a placeholder for " + image.Shown());
        auto element = node.Get<LayoutElement>();
        const bool isBackdrop = element && (element->pin == LayoutPin::Screen || element->pin == LayoutPin::Fill);
        // Scenery is neither placed by a layout group nor a group itself. Like a backdrop it may
        // run over the edges, so only the remaining images have to be in view.
        const bool isScenery = !LayoutGroup::Places(node) && !node.Get<LayoutGroup>();
        if (!isBackdrop && !isScenery) checkInView(shown);
    }

    // What scrolls may lie beyond its view in the directions in which it does.
    void checkInView(const Shown& shown) {
        const SceneObject& node = *shown.graphic->object;
        Box area = shown.area.Grown(-slack);
        bool scrollsAcross = false, scrollsDown = false;
        // Lists can lie within lists, so the directions of all scrollers that move this node are
        // added up: a row in a vertical list inside a horizontal one may leave its view both ways.
        for (Ref<ScrollRect> scroller = scrollerOf(node); scroller; scroller = scrollerOf(*scroller->object)) {
            scrollsAcross |= scroller->horizontal;
            scrollsDown |= scroller->vertical;
        }
        auto leaves = [&](const Box& view) {
            return (!scrollsAcross && (area.x < view.x || area.Max().x > view.Max().x)) ||
                   (!scrollsDown && (area.y < view.y || area.Max().y > view.Max().y));
        };
        // The screen is asked first, so that a graphic beyond both edges is reported once.
        if (leaves(Screen::world))
            flaw(node, "is off the screen");
        else if (leaves(shown.clip))
            flaw(node, "is cut off");
    }

    void checkBelow(const SceneObject& node) {
        // Ends the descent too: below a node that is hidden or has slid out nothing is checked.
        if (!node.Active() || !isSeen(engine::surroundingsOf(node)) || hasSlidOut(node)) return;
        checkFitsItsGroup(node);
        for (Component* component : node.Components())
            if (component->Running() && dynamic_cast<PressHandler*>(component)) checkReached(*component);
        for (const Ref<SceneObject>& child : node.Children()) checkBelow(*child);
    }

    void checkFitsItsGroup(const SceneObject& node) {
        auto element = node.Get<LayoutElement>();
        // A pinned node is not held to the area of its group.
        if (!LayoutGroup::Places(node) || (element && element->pin != LayoutPin::None)) return;
        // Asks the parent for its group without a check, relying on Places to be true only for
        // children of one.
        if (node.Parent()->Get<LayoutGroup>()->flow == LayoutFlow::Ring) return;
        if (auto text = node.Get<Text>(); text && text->text.empty()) return;
        const Box atRest = Rect::AreaOf(&node).Moved(engine::anchor(node));
        if (!Rect::AreaOf(node.Parent().get()).Grown(slack).Contains(atRest))
            flaw(node, "overflows " + node.Parent()->name);
    }

    // Goes through the visible graphics of a handler from back to front. The first one that a
    // finger reaches settles the matter, and then only the size is left to check. If none is
    // reached, it is a flaw only when something of the handler can be seen and its foremost part
    // is not behind a curtain.
    void checkReached(const Component& handler) {
        const SceneObject& node = *handler.object;
        if (auto* button = dynamic_cast<const Button*>(&handler); button && !button->interactable) return;
        if (auto* toggle = dynamic_cast<const Toggle*>(&handler); toggle && !toggle->interactable) return;
        const Ref<ScrollRect> scroller = scrollerOf(node);
        bool isShown = false;
        bool isCurtained = false;
        for (size_t i = 0; i < shown_.size(); ++i) {
            const Shown& part = shown_[i];
            if (!isWithin(*part.graphic->object, handler.object)) continue;
            const Box area = part.area.Common(part.clip).Common(Screen::world);
            // Partly out of view in a list: scrolling may bring it in, so nothing is concluded
            // about this handler.
            if (scroller && (area.w < part.area.w - slack || area.h < part.area.h - slack)) return;  // until it scrolls
            auto* image = dynamic_cast<Image*>(part.graphic);
            // A text always counts as visible, an image only with a texture or a picture.
            isShown |= !image || image->texture || !image->Shown().empty();
            if (isTouched(area, handler, scroller)) {
                isAnyReached_ = true;
                checkLargeEnough(handler);
                return;
            }
            // Overwritten by every part, so the foremost one decides.
            isCurtained = i < curtain_;
        }
        isCurtained_ |= isCurtained;
        if (isShown && !isCurtained) flaw(node, "cannot be touched");
    }

    void checkLargeEnough(const Component& handler) {
        const SceneObject& node = *handler.object;
        if (std::ranges::find(smallButtons, node.name) != smallButtons.end()) return;
        if (dynamic_cast<const Scrollbar*>(&handler)) return;                // the list itself is pulled
        if (node.written && node.written->at.starts_with("Rooms/")) return;  // furniture is as large as it is
        // Begins inside out, so that the first part sets both corners. The box then spans all
        // parts whose press goes to this node: two from 0 to 60 and from 50 to 110 make a width of
        // 110.
        Vector2 least(INFINITY, INFINITY), most(-INFINITY, -INFINITY);
        for (const Shown& part : shown_) {
            if (!part.graphic->raycastTarget || PressedBy(*part.graphic->object) != &node) continue;
            least = {std::min(least.x, part.area.x), std::min(least.y, part.area.y)};
            most = {std::max(most.x, part.area.Max().x), std::max(most.y, part.area.Max().y)};
        }
        const Vector2 size = most - least;
        // The shorter side decides, and with the tolerance 94 is enough: 94 x 94 passes, 200 x 90
        // does not.
        if (std::min(size.x, size.y) < leastButton - slack)
            flaw(node, Format("is only {0} x {1} pixels to a finger", RoundToInt(size.x), RoundToInt(size.y)));
    }

    static bool isTouched(const Box& area, const Component& handler, const Ref<ScrollRect>& scroller) {
        if (area.w <= 0 || area.h <= 0) return false;
        // Tries up to 25 points, with the middle first and those near the edges later. One that
        // answers is enough, so a handler may be partly covered.
        for (float x : {0.5f, 0.25f, 0.75f, 0.05f, 0.95f})
            for (float y : {0.5f, 0.25f, 0.75f, 0.05f, 0.95f}) {
                const List<Ref<Graphic>> hits = Canvas::AllAt(Screen::FromWorld(area.At({x, y})));
                if (hits.empty()) continue;
                const SceneObject& hit = *hits[0]->object;
                // The hit lies in the view of the same list but is not moved by it. The covered
                // handler can be scrolled out from under it, so it counts as reached.
                const bool isPinnedRow =
                    scroller && hit.IsBelow(scroller->ViewRect()->object) && scrollerOf(hit) != scroller;
                if (isPinnedRow || PressedBy(hit) == handler.object.get()) return true;
            }
        return false;
    }

    List<Shown> shown_;   // what is behind comes first
    size_t curtain_ = 0;  // index in shown_ of the last curtain: what comes before it is behind it
    bool isAnyReached_ = false;
    bool isCurtained_ = false;
};
}  // namespace

List<std::string> FlawsOf(const Ref<SceneObject>& dialog) {
    // Areas are read straight from the nodes, so the layout has to be settled before the
    // inspection.
    LayoutGroup::Settle(*dialog);
    return Inspection(dialog).flaws;
}

void ExpectUsable(const Ref<SceneObject>& dialog) {
    // Each flaw becomes a failure of its own and the test goes on, so that one run shows them all.
    for (const std::string& flaw : FlawsOf(dialog)) ADD_FAILURE() << flaw;
    // It is enough that the variable is set; its value is not read.
    if (std::getenv("ANSWERS")) ExpectAnswers();
}
