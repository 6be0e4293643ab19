/*
 * Swaps the selected object and tells the running handlers on the old one, then on the new.
 */
#include "engine/ui/Selection.h"

static void tell(const Ref<SceneObject>& o, void (SelectHandler::*what)()) {
    if (!o) return;
    for (const Ref<Component>& c : o->GetAll<Component>())
        if (auto* handler = c->As<SelectHandler>(); handler && c->Running())
            engine::guard("selection", [&] { (handler->*what)(); }, &c->Type().name);
}

void Selection::Set(const Ref<SceneObject>& o) {
    if (o == current_) return;
    // The new object is already current while the old one hears, so a handler may call Set itself.
    tell(std::exchange(current_, o), &SelectHandler::OnDeselect);
    if (o == current_) tell(o, &SelectHandler::OnSelect);  // unless the last one has passed it on
}
