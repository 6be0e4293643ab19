/*
 * Picks by look the function that composes an object's cells, and keeps the fields and sizes found
 * on the way. Fields, PreferredSize and IsOutdated call follow first, which drops what is stale;
 * Plan reads the fields as they stand, so a follow must have gone before it. The zoom that Plan
 * finds for a dialog waits in zoom_ until Arranged hands it to the object.
 */
#include "engine/ui/layout/AutoLayout.h"

#include "engine/data/Json.h"
#include "engine/scene/Template.h"
#include "engine/ui/layout/Fingerprint.h"
#include "engine/ui/layout/Looks.h"
#include "engine/view/Surroundings.h"

using namespace layout;

TYPE_NAME(AutoLayout, "AutoLayout");

namespace {
// A field that has no place, such as the second state of a thing. Whether it is active stays the business of the code.
struct LeftOut : Surrounding {
    Ref<SceneObject> of;  // its parent then: a copy, or one that code has moved, is seen
    void Change(Surroundings& s) const override {
        if (of && of == object->Parent()) {
            s.alpha = 0;
            s.clip = {};
            s.touchable = false;
        }
    }
};

constexpr std::pair<std::string_view, Cell (*)(Subject)> looks[] = {
    {"screen", AsScreen}, {"card", AsCard},         {"cell", AsCell},     {"row", AsRow},       {"tile", AsTile},
    {"purse", AsPurse},   {"portrait", AsPortrait}, {"button", AsButton}, {"round", AsRound},   {"more", AsMore},
    {"close", AsClose},   {"play", AsPlay},         {"option", AsOption}, {"switch", AsSwitch}, {"sign", AsSign},
};
}  // namespace

// A later call replaces an earlier suggestion.
void AutoLayout::Suggest(SceneObject& o, const std::string& look) {
    o.GetOrAdd<AutoLayout>()->look = o.props ? TextOf(*o.props, "look", look) : look;
}

void AutoLayout::follow() const {
    Fingerprint now = FingerprintOf(*object);
    if (now.nodes == nodes_ && now.contents == contents_) return;
    // A change of contents alone keeps the fields, but it still drops the sizes and the
    // arrangement.
    if (now.nodes != nodes_) {
        fields_ = FieldsOf(*object);
        self_ = Described(*object);
    }
    nodes_ = now.nodes;
    contents_ = now.contents;
    measured_.clear();
    arranged_.reset();
}

const List<Field>& AutoLayout::Fields() const {
    follow();
    return fields_;
}

// Cards, cells and rows are empty once none of their fields is visible; other looks count as shown
// even without fields.
bool AutoLayout::ShowsAnything() const {
    if (look != "card" && look != "cell" && look != "row") return true;
    follow();
    return std::any_of(fields_.begin(), fields_.end(), [](const Field& f) { return f.Visible(); });
}

Cell AutoLayout::Plan() const {
    Subject subject{self_, Pile(fields_), fit};
    if (shownAs() == "touch") return {};
    if (shownAs() == "dialog") {
        Panel panel = AsDialog(subject, shaded);
        zoom_ = panel.zoom;
        return std::move(panel.cell);
    }
    for (auto& [name, compose] : looks)
        if (name == shownAs()) return compose(std::move(subject));
    throw Error("there is no look " + look);
}

Vector2 AutoLayout::PreferredSize(float width) const {
    follow();
    // The fit is part of the key, since another fit can choose another look for the same width.
    for (const Measured& m : measured_)
        if (m.fit == fit && m.width == width) return m.size;
    // So a newly measured width makes IsOutdated true, while a width found above leaves the
    // arrangement valid.
    arranged_.reset();  // planning tells the fields how they shall look
    Vector2 size = Layout::PreferredSize(width);
    measured_.push_back({fit, width, size});
    return size;
}

// Differing anchors tie the size to the parent, so they rule out a size of its own, as do a given
// size and a list that arranges its rows.
bool AutoLayout::OwnSize() const {
    bool fills = Rectangle().anchorMin != Rectangle().anchorMax, hasSize = Says(*object, "size");
    bool inList = look == "row" && Rectangle().arranged;
    return !wasPlaced && !fills && !hasSize && !inList && look != "dialog";
}

bool AutoLayout::IsOutdated() {
    follow();
    return !arranged_ || arranged_->fit != fit || arranged_->size != Rectangle().Size();
}

void AutoLayout::Arranged(const Cell& all) {
    // The width stays 0 here because IsOutdated compares only the fit and the size.
    arranged_ = Measured{fit, 0, Rectangle().Size()};
    List<const SceneObject*> placed;
    all.Each([&](const Cell& c) { placed.push_back(c.object.get()); });
    for (const Field& f : fields_) {
        bool showsItself =
            f.role == Role::None || f.role == Role::Sample || f.role == Role::Floating || f.role == Role::Slot;
        if (showsItself) continue;
        // A field that comes back into the plan keeps its LeftOut, but with no parent to match it
        // no longer hides anything.
        if (!placed.Contains(f.node.get()))
            f.node->GetOrAdd<LeftOut>()->of = f.node->Parent();
        else if (auto leftOut = f.node->Get<LeftOut>())
            leftOut->of = nullptr;
    }
    object->zoom = zoom_;
}

// The touch look plans an empty cell, so it answers for itself. As the backdrop of a dialog it
// gives way wherever a picture of the panel contains the point.
bool AutoLayout::Hit(Vector2 point) const {
    if (shownAs() != "touch") return Layout::Hit(point);
    Ref<AutoLayout> around = object->Parent()->GetAbove<AutoLayout>();
    if (!around || around->look != "dialog" || self_.role != Role::Backdrop) return true;
    auto isPanel = [&](const Drawn& d) { return d.piece.kind == Piece::Picture && d.area.Contains(point); };
    return std::ranges::none_of(around->Pieces(), isPanel);
}
