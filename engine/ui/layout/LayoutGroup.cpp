/*
 * Lays out trees of nested groups in the world's layout phase, when a hash of what they depend on
 * differs from the last one. Follow asks the enabled groups; one that its parent places leaves the
 * work to the outermost. There layOut settles visibility, takes over sizes set by code, has the
 * Planner turn objects into cells, measures and arranges these, and writes the areas back into the
 * Rects. LayoutElement::given links one pass to the next: it holds the size last handed out, by
 * which a size set by code is recognised.
 */
#include "engine/ui/layout/LayoutGroup.h"

#include <bit>

#include "engine/core/VectorMath.h"
#include "engine/data/Codec.h"
#include "engine/scene/Engine.h"
#include "engine/ui/Text.h"
#include "engine/ui/Toggle.h"
#include "engine/ui/layout/Cell.h"
#include "engine/view/Screen.h"

template <> const engine::Codec& engine::codec<LayoutFlow>() { return byName<LayoutFlow>(); }

using engine::Engine;
using layout::Cell;

namespace {
constexpr Vector2 middle{.5f, .5f};
int64_t passes = 0;

// What the layout reads of an object, found without a search through base classes.
struct Parts {
    explicit Parts(const SceneObject& object) {
        static const auto* rectType = &engine::typeOf<Rect>();
        static const auto* elementType = &engine::typeOf<LayoutElement>();
        static const auto* groupType = &engine::typeOf<LayoutGroup>();
        for (Component* component : object.Components()) {
            const auto* type = &component->Type();
            if (type == rectType)
                rect = static_cast<Rect*>(component);
            else if (type == elementType)
                element = static_cast<LayoutElement*>(component);
            else if (type == groupType)
                group = static_cast<LayoutGroup*>(component);
            else if (!text)
                text = component->As<Text>();
        }
    }

    bool IsPinned() const { return element && element->pin != LayoutPin::None; }
    bool IsPlacedBy(const LayoutGroup* parent) const {
        // A placed child has a Rect, and with the flow Free it also has an element, so callers
        // read these without checking. Unequal anchors mean that its size follows its parent's, so
        // the group leaves it alone.
        if (!parent || !parent->IsEnabled() || !rect || rect->anchorMin != rect->anchorMax) return false;
        if (element && (element->ignoreLayout || element->sizedOutside)) return false;
        return parent->flow != LayoutFlow::Free || IsPinned() || (element && element->stretch);
    }
    bool FollowsToggle() const { return element && element->when != LayoutWhen::Always; }

    Rect* rect = nullptr;
    LayoutElement* element = nullptr;
    LayoutGroup* group = nullptr;
    Text* text = nullptr;
};

bool isToggledOn(const SceneObject& object) {
    Ref<Toggle> toggle = object.GetAbove<Toggle>();
    return toggle && toggle->isOn;
}

void keepSizeFromCode(const Parts& parts) {
    if (!parts.element) return;
    for (int axis : {0, 1}) {
        // If 200 was given and code has since set 240, 240 becomes the element's fixed size. Exact
        // comparison works because giveSize copies the Rect's value unchanged. This must run
        // before Plan, which reads the element's size.
        const float now = OnAxis(parts.rect->size, axis);
        if (now == OnAxis(parts.element->given, axis)) continue;
        OnAxis(parts.element->size, axis) = std::max(now, 0.01f);  // 0 would leave it to the layout again
        OnAxis(parts.element->given, axis) = now;
    }
}

Cell::Pin pinOf(const LayoutElement& element, Cell cell) {
    if (element.pin == LayoutPin::Screen) {  // around the middle of the safe area, where the dialogs stand
        // The cell is centred on the safe area, so it must grow by twice the distance to the
        // screen's middle: with the safe area 30 too low, 60 more height still reaches both edges.
        // Forcing the size makes giveSize write it to the Rect.
        const Vector2 aside = Screen::safeArea.Center();
        cell.size = Screen::world.Grown(element.out).Size() + Vector2{std::fabs(aside.x), std::fabs(aside.y)} * 2;
        cell.isSizeForced = true;
    }
    const Vector2 outwards = (element.pinAt - middle) * (2 * element.out);
    const bool covers = element.pin == LayoutPin::Fill || element.pin == LayoutPin::None;
    return {std::move(cell), element.pinAt, element.pinBy, outwards, covers, element.out, element.hold};
}

// Makes cells of objects.
class Planner {
public:
    // The newcomer counts as active, and with one, all that is hidden gets a place too.
    explicit Planner(const SceneObject* newcomer = nullptr) : newcomer_(newcomer) {}

    Cell Plan(SceneObject& object, const Parts& parts) const {
        Cell cell;
        cell.object = &object;
        cell.text = parts.text;
        if (parts.element) {
            cell.size = parts.element->size;
            cell.least = parts.element->least;
            cell.most = parts.element->most;
            // Beyond().y counts at the top and at the bottom: 40 makes a height of 300 into 380.
            // It is added to the cell, not to the element, so it does not build up from pass to
            // pass.
            if (parts.element->taller && Screen::Beyond().y > 0) {
                cell.size.y += 2 * Screen::Beyond().y;
                cell.isSizeForced = true;
            }
        } else if (!parts.text && !parts.group) {  // made by code: as large as it is
            cell.size = parts.rect->size;
        }
        if (!parts.group) return cell;
        const LayoutGroup& group = *parts.group;
        // A group that is switched off places no children, so its own size must come from its Rect
        // instead of from what it holds.
        if (!group.IsEnabled()) cell.size = parts.rect->size;
        cell.group = &group;
        for (SceneObject* child : Engine::children(&object))
            if (Parts inner(*child); inner.IsPlacedBy(&group)) add(cell, *child, inner);
        if (group.reverse) std::ranges::reverse(cell.cells);
        return cell;
    }

    // Shows or hides what depends on its toggle or its vital parts. True: the object is seen.
    bool SettleVisibility(SceneObject& object, const Parts& parts) const {
        if (!object.ActiveItself() && &object != newcomer_) return false;
        if (parts.text && parts.text->text.empty()) return false;
        bool seen = !parts.FollowsToggle() || isToggledOn(object) == (parts.element->when == LayoutWhen::On);
        bool needsPart = false;
        bool hasPart = false;
        for (SceneObject* child : Engine::children(&object)) {
            const Parts inner(*child);
            if (!inner.element || !inner.element->vital) continue;
            needsPart = true;
            hasPart = hasPart || SettleVisibility(*child, inner);
        }
        // One visible vital part is enough: with two, the object hides only when both are hidden.
        // What depends on neither toggle nor part gets no Unseen from here.
        seen = seen && (hasPart || !needsPart);
        if (parts.FollowsToggle() || needsPart) object.GetOrAdd<Unseen>()->SetEnabled(!seen);
        return seen;
    }

private:
    void add(Cell& to, SceneObject& object, const Parts& parts) const {
        const LayoutElement* element = parts.element;
        const bool takesRoom = SettleVisibility(object, parts) || (element && element->keep);
        if (!takesRoom && !newcomer_) return;
        keepSizeFromCode(parts);
        Cell cell = Plan(object, parts);
        const LayoutFlow flow = to.group->flow;
        if (parts.IsPinned() || flow == LayoutFlow::Free) return to.pins.push_back(pinOf(*element, std::move(cell)));
        if (element) {
            const int along = flow == LayoutFlow::Row ? 0 : 1;
            cell.grow = element->grow && OnAxis(cell.size, along) == 0;
            cell.stretch = element->stretch && (flow == LayoutFlow::Stack || OnAxis(cell.size, 1 - along) == 0);
        }
        if (takesRoom && !cell.IsVoid()) return to.cells.push_back(std::move(cell));
        // Read before the cell is moved away. A hidden child that stretches over a stack covers it
        // as a pin too, so it has its full size when it appears.
        const bool covers = cell.stretch && flow == LayoutFlow::Stack;
        to.pins.push_back({std::move(cell), middle, middle, {}, covers});
    }

    const SceneObject* newcomer_;
};

void giveSize(const Cell& cell, int axis) {
    const Parts parts(*cell.object);
    // Only what the layout decides is written: with a cell size of 0 and an area 320 wide, the
    // Rect becomes 320, while a fixed 200 stays. `given` is set in either case, or the next pass
    // would take the size for one set by code.
    if (OnAxis(cell.size, axis) == 0 || cell.isSizeForced)
        OnAxis(parts.rect->size, axis) = OnAxis(cell.area.Size(), axis);
    if (parts.element) OnAxis(parts.element->given, axis) = OnAxis(parts.rect->size, axis);
}

void givePlaces(const Cell& parent) {
    auto give = [&](const Cell& cell) {
        Rect& rect = *engine::rectOf(*cell.object);
        // With a parent area of 400 by 200 at 0 and anchors in the middle, the anchor point is
        // (200, 100). A child of 100 by 40 at (20, 30) with a middle pivot has its pivot at (70,
        // 50), so `place` is (-130, -50).
        rect.place = cell.area.At(rect.pivot) - parent.area.At(rect.anchorMin);
        giveSize(cell, 0);
        giveSize(cell, 1);
        givePlaces(cell);
    };
    for (const Cell& cell : parent.cells) give(cell);
    for (const Cell::Pin& pin : parent.pins) give(pin.cell);
}

// The root of a template may be pinned to a parent that lays nothing out, or stretch over it.
bool hangsOnParent(const Parts& parts) {
    const LayoutElement* element = parts.element;
    if (!element || element->ignoreLayout || element->sizedOutside) return false;
    return (parts.IsPinned() || element->stretch) && parts.rect->anchorMin == parts.rect->anchorMax;
}

// The outermost group is as large as what it holds, unless its anchors or a list say how large it is.
void layOut(SceneObject& object, const Planner& planner) {
    ++passes;
    // Comes before Parts, because what follows reads parts.rect unchecked.
    object.GetOrAdd<Rect>();
    const Parts parts(object);
    auto isGiven = [&](int axis) {
        if (parts.element && parts.element->sizedOutside) return true;
        return OnAxis(parts.rect->anchorMin, axis) != OnAxis(parts.rect->anchorMax, axis);
    };
    planner.SettleVisibility(object, parts);
    if (!parts.element || !parts.element->sizedOutside) keepSizeFromCode(parts);
    Cell all = planner.Plan(object, parts);
    if (hangsOnParent(parts)) {
        // This cell has no object: it only supplies the parent's size for the pin to hang on.
        // givePlaces writes what is inside it and not the parent itself.
        Cell parent;
        parent.size = Rect::AreaOf(object.Parent().get()).Size();
        parent.pins.push_back(pinOf(*parts.element, std::move(all)));
        parent.Measure();
        parent.Arrange({0, 0, parent.size.x, parent.size.y});
        return givePlaces(parent);
    }
    for (int axis : {0, 1})
        if (isGiven(axis) || !parts.element) OnAxis(all.size, axis) = OnAxis(parts.rect->Size(), axis);
    all.Measure();
    all.Arrange({0, 0, all.measured.x, all.measured.y});
    for (int axis : {0, 1})
        if (!isGiven(axis)) giveSize(all, axis);
    givePlaces(all);
}

void layOutBelow(SceneObject& parent, const Planner& planner) {
    const LayoutGroup* group = Parts(parent).group;
    for (SceneObject* child : Engine::children(&parent)) {
        const Parts parts(*child);
        // A group placed by its parent was done in that parent's pass; the others start passes of
        // their own. The walk also goes on through objects without a group, as one may stand
        // deeper.
        if (parts.group && parts.group->IsEnabled() && !parts.IsPlacedBy(group)) layOut(*child, planner);
        layOutBelow(*child, planner);
    }
}

// All that a layout depends on, as one number. Code writes to plain members, so nobody can tell of a change.
class Fingerprint {
public:
    explicit Fingerprint(const SceneObject& outermost) {
        const Parts parts(outermost);
        add(Rect::AreaOf(outermost.Parent().get()).Size());
        add(outermost, parts);
    }
    uint64_t value = 1;

private:
    // Folds each number into those before it, so the order counts: two children that swap places
    // give another value.
    void mix(uint64_t number) { value = (std::rotl(value, 23) ^ number) * 0x9E3779B97F4A7C15; }
    void add(Vector2 pair) { mix(std::bit_cast<uint64_t>(pair)); }
    void add(const std::string& text) { mix(std::hash<std::string>()(text)); }

    void add(const SceneObject& object, const Parts& parts) {
        mix(static_cast<uint64_t>(object.id));
        if (parts.rect) {
            for (Vector2 pair : {parts.rect->size, parts.rect->pivot, parts.rect->place}) add(pair);
        }
        if (const Text* text = parts.text) {
            add(text->text);
            add(text->style);
            add(text->font);
            add(Vector2{text->fontSize, 0});
        }
        if (const LayoutElement* element = parts.element) {
            for (Vector2 pair : {element->size, element->least, element->pinAt, element->pinBy}) add(pair);
            add(Vector2{element->most, element->out});
            add(Vector2{element->hold, static_cast<float>(element->pin)});
            for (bool said : {element->grow, element->stretch, element->taller, element->keep}) mix(said);
            // The toggle may stand above the outermost group, where nothing else here would notice
            // it.
            if (parts.FollowsToggle()) mix(isToggledOn(object));
        }
        if (!parts.group) return;
        const LayoutGroup& group = *parts.group;
        for (Vector2 pair : {group.spacing, group.padding, group.lean, group.align}) add(pair);
        add(Vector2{group.margin, static_cast<float>(group.columns)});
        for (int number : {static_cast<int>(group.flow), int{group.reverse}, int{group.even}})
            mix(static_cast<uint64_t>(number));
        for (const SceneObject* child : Engine::children(&object)) {
            if (!child->ActiveItself()) continue;
            if (const Parts inner(*child); inner.IsPlacedBy(&group)) add(*child, inner);
        }
    }
};
}  // namespace

// The groups that are switched on.
struct LayoutGroup::All {
    static constexpr World::Phase phase = World::Layout;
    List<Ref<LayoutGroup>> groups;

    // Again after a change: a group may hang on the size of one that came later.
    void Follow() const {
        // If the first group hangs on the second, round one lays out both, round two the first
        // again, and round three finds nothing and ends it. The limit stops groups that keep
        // changing each other; the rest waits for the next frame. `|=` gives each group its turn
        // even after a change.
        constexpr int mostRounds = 4;
        bool changed = true;
        for (int round = 0; changed && round < mostRounds; ++round) {
            changed = false;
            for (size_t i = 0; i < groups.size(); ++i) changed |= groups[i]->follow();
        }
    }
};

void LayoutGroup::Enabled() { World::System<All>().groups.push_back(this); }
void LayoutGroup::Disabled() { World::System<All>().groups.Remove(this); }

bool LayoutGroup::follow() {
    if (Places(*object) || Fingerprint(*object).value == laidOutAs_) return false;
    layOut(*object, Planner());
    // Taken anew, because layOut itself wrote sizes and places that are part of it; the earlier
    // value would cause another pass for nothing.
    laidOutAs_ = Fingerprint(*object).value;
    return true;
}

bool LayoutGroup::Places(const SceneObject& child) {
    const Ref<SceneObject> parent = child.Parent();
    return parent && Parts(child).IsPlacedBy(Parts(*parent).group);
}

void LayoutGroup::Settle(SceneObject& object) {
    const Planner planner(&object);
    SceneObject* outermost = &object;
    while (Places(*outermost)) outermost = outermost->Parent().get();
    if (LayoutGroup* group = Parts(*outermost).group; group && group->IsEnabled()) {
        layOut(*outermost, planner);
        group->laidOutAs_ = 0;  // the object may stay hidden after all
    }
    layOutBelow(object, planner);
}

void LayoutGroup::Rebuild() {
    // A nested group cannot use follow, which returns at once for it; Settle climbs to the
    // outermost.
    if (Running() && !Places(*object))
        follow();
    else
        Settle(*object);
}

Vector2 LayoutGroup::PreferredSize(float width) const {
    object->GetOrAdd<Rect>();
    // Writes no places, but planning still settles the visibility of children and records sizes
    // set by code.
    Cell all = Planner().Plan(*object, Parts(*object));
    if (width > 0) all.size.x = width;
    all.Measure();
    return all.measured;
}

int64_t LayoutGroup::Passes() { return passes; }
