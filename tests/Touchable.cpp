/*
 * Works out from what is drawn which objects would take a press. WhatWantsTouches gives each
 * candidate a point in the middle of its visible area. Whether it is reached is then decided at
 * that point alone: the graphic in front there has to lead up to the same object.
 */
#include "tests/Touchable.h"

#include "engine/ui/Button.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Toggle.h"
#include "engine/view/Screen.h"
#include "engine/view/Surroundings.h"

// The search begins at the hit object itself and ends at the nearest running handler, even if that
// is a button switched off.
const SceneObject* PressedBy(const SceneObject& hit) {
    for (const SceneObject* node = &hit; node; node = node->Parent().get())
        for (Component* component : node->Components())
            if (component->Running() && dynamic_cast<PressHandler*>(component)) return node;
    return nullptr;
}

static bool isSwitchedOff(const SceneObject& object) {
    if (auto button = object.Get<Button>(); button && !button->interactable) return true;
    auto toggle = object.Get<Toggle>();
    return toggle && !toggle->interactable;
}

std::string HandlerOf(const Touchable& one) {
    const auto button = one.object->Get<Button>();
    return button ? button->handler : "";
}

List<Touchable> WhatWantsTouches() {
    List<Touchable> all;
    for (const engine::Seen& seen : engine::everythingSeen()) {
        auto* graphic = dynamic_cast<Graphic*>(seen.renderer);
        if (!graphic || !graphic->raycastTarget || !seen.in.touchable) continue;
        // Both are needed: what is transparent but still interactable goes on taking touches.
        const bool hasFadedOut = seen.in.alpha <= 0 && !seen.in.interactable;
        if (hasFadedOut) continue;
        const SceneObject* pressed = PressedBy(*graphic->object);
        if (!pressed || isSwitchedOff(*pressed)) continue;
        // Cutting comes before the centre is taken: of a row 100 wide with only its first 60 in
        // view, the point lies at 30, not at 50.
        const Box area = seen.in.world.Around(graphic->Rectangle().Area()).Common(seen.in.clip).Common(Screen::world);
        if (area.w > 0 && area.h > 0) all.push_back({const_cast<SceneObject*>(pressed), area.Center()});
    }
    return all;
}

// The caller passes what is seen, so that many candidates can be checked against one look at the
// screen.
static bool isReached(const Touchable& one, const List<engine::Seen>& seen) {
    const Ref<Graphic> front = Canvas::Front(Screen::FromWorld(one.at), seen);
    return front && PressedBy(*front->object) == one.object.get();
}
bool IsReached(const Touchable& one) { return isReached(one, engine::everythingSeen()); }

std::optional<Touchable> FirstReached(const List<Touchable>& all) {
    const List<engine::Seen> seen = engine::everythingSeen();
    const auto found = std::ranges::find_if(all, [&](const Touchable& one) { return isReached(one, seen); });
    return found == all.end() ? std::nullopt : std::optional(*found);
}

List<Touchable> EverythingTouchable() {
    List<Touchable> all;
    Set<const SceneObject*> known;
    const List<engine::Seen> seen = engine::everythingSeen();
    for (const Touchable& one : WhatWantsTouches()) {
        // An object with several graphics comes up several times. It is marked as known only once
        // reached, so a covered graphic does not rule out the next one.
        if (known.Has(one.object.get()) || !isReached(one, seen)) continue;
        known.Add(one.object.get());
        all.push_back(one);
    }
    return all;
}

bool IsAnyButtonTouchable() {
    return std::ranges::any_of(EverythingTouchable(),
                               [](const Touchable& one) { return bool(one.object->Get<Button>()); });
}

std::optional<Touchable> SomethingTouchable(std::mt19937& generator) {
    List<Touchable> all = WhatWantsTouches();
    // The order comes from the caller's generator, so the same seed on the same screen gives the
    // same choice.
    std::ranges::shuffle(all, generator);
    return FirstReached(all);
}
