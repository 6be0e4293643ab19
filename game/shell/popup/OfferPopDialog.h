// How a feature takes part in the queue of dialogs that open by themselves: a row in the table pop_dialog, and
//
//   OfferPopDialog(this, "picnic", [this] { return HasBasket() ? ShowDialog() : nullptr; });
//
// in its registerEvents, by the event that the row names, or its VPopEvent. The function pushes the dialog and answers
// with it, or with none; it may take the VPopCondition. The offer stands as long as its owner lives.
#pragma once
#include "game/shell/popup/VPopEvent.h"
#include "game/ui/VGameDialogBase.h"

template <class Open> void OfferPopDialog(VelSDK::VBehaviourBase* owner, VPopEvent event, Open open) {
    auto answer = [event, open](PopDialogEvents::TryPopDialog& e) {
        if (e.eventType != event) return;
        if constexpr (std::is_invocable_v<const Open&, VPopCondition>)
            e.trigger(open(e.condition));
        else
            e.trigger(open());
    };
    owner->GetEventComp()->Listen<PopDialogEvents::TryPopDialog>(answer)->EndsWith(Ref<Component>(owner));
}
template <class Open> void OfferPopDialog(VelSDK::VBehaviourBase* owner, const std::string& event, Open open) {
    OfferPopDialog(owner, PopEventNamed(event), open);
}
