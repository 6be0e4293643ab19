#include "game/level/dialogs/reprompt/Reprompt.h"

#include "game/level/dialogs/reprompt/VGameContinueHelper.h"
#include "game/level/dialogs/reprompt/VM3GameContinueReprompt.h"
#include "game/runtime/RoutineExtensions.h"

void IRepromptContainer::InitReprompt(const Shared<VMatch3::VEraseRuntimeData>& runtime) {
    const auto forced = VTableManager::GetGameContinueConfirmByID(VGameContinueHelper::DebugPriorConfirmId);
    _reprompt = forced ? VM3GameContinueReprompt::Factory(runtime, *this, forced->Id)
                       : VM3GameContinueReprompt::Factory(runtime, *this);
}

Ref<Reprompt> IRepromptContainer::ChangeReprompt(int id) {
    Destroy(_reprompt);
    return _reprompt = VM3GameContinueReprompt::Factory(RepromptPlay(), *this, id);
}

bool IRepromptContainer::ShowReprompt(const Ref<SceneObject>& normalPrompt) {
    if (!_reprompt || !_reprompt->DoReprompt()) return false;
    auto hide = [normalPrompt] {
        if (normalPrompt) normalPrompt->SetActive(false);
    };
    RoutineExtensions::DoDelay(loose(hide), 0.35);
    return true;
}
