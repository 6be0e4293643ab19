#include "game/level/dialogs/reprompt/VM3GameContinueReprompt.h"

#include "game/level/dialogs/reprompt/VGameContinueHelper.h"
#include "game/runtime/GameUtils/Scene.h"

using Confirm = VGameContinueHelper::Confirm;

namespace VM3GameContinueReprompt {
// ---- one panel ----
void Panel::Init(IRepromptContainer& container, Shared<VMatch3::VEraseRuntimeData> runtime, Confirm confirm) {
    _runtimeData = std::move(runtime);
    _dialog = container.sceneObject()->Get<VGameDialogBase>();
    root = VGameContinueHelper::LoadTemplate(confirm);
    if (!root) throw Error(Format("the template of confirmation {0} is missing", confirm->Id));
    GameUtils::MakeParentAndNormal(container.RepromptRoot(), root);
    root->SetActive(false);
    _stake = root->Get<StakePanel>();
    _stake->TellOf(confirm);
}

void Panel::MakeUp() {
    _madeUp = _stake->MakeUp();
    Fill();
}

void Panel::Fill() { _stake->Init(_dialog, _runtimeData); }

bool Panel::DoReprompt() {
    if (std::exchange(_promptCounter, 1) > 0) return false;
    Show();
    return true;
}

void Panel::Show() {
    if (root->ActiveItself()) return;
    root->SetActive(true);
    if (auto animation = root->Get<Animation>()) {
        animation->Play();
        Send(GameEvents::PlaySound::Create(ButtonSound::Open));
    }
}

void Panel::DebugRefresh() {
    Fill();
    Show();
}

class None : public Reprompt {
    bool IsInvalid() const override { return true; }
    bool DoReprompt() override { return false; }
};

// ---- the choice ----
static bool IsSound(Confirm confirm) {
    if (int id = 0; !TryParse(confirm->TypeParam, id)) {
        Log::Error("<ContinueConfirm> confirm cfg:{0} => TypeParam:{1} has error", confirm->Id, confirm->TypeParam);
        return false;
    }
    if (confirm->Type == "festival" || confirm->Type == "event" || confirm->Type == "beginner_event") return true;
    Log::Error("unknown VTableGameContinueConfirm.Type:" + confirm->Type);
    return false;
}

static Ref<Reprompt> panelFor(const Shared<VMatch3::VEraseRuntimeData>& runtime, IRepromptContainer& container,
                              Confirm confirm, bool isMadeUp) {
    Ref<Panel> panel;
    try {
        if (!confirm) confirm = VGameContinueHelper::GetPromptActivity(*runtime);
        if (confirm && IsSound(confirm)) {
            panel = container.sceneObject()->Add<Panel>();
            panel->Init(container, runtime, confirm);
            if (isMadeUp)
                panel->MakeUp();
            else
                panel->Fill();
        }
    } catch (const std::exception& failure) {  // the player must be able to give up
        Log::Error("<ContinueConfirm>  {0}", failure.what());
        Send(GameEvents::DebugSetValue::Create("<ContinueConfirm>", failure.what()));
        Send(DebugEvents::LogExceptionInfo::Create(failure.what(), ""));
        Destroy(panel);
    }
    if (panel) return panel;
    return container.sceneObject()->Add<None>();
}

Ref<Reprompt> Factory(const Shared<VMatch3::VEraseRuntimeData>& runtime, IRepromptContainer& container) {
    return panelFor(runtime, container, nullptr, false);
}

Ref<Reprompt> Factory(const Shared<VMatch3::VEraseRuntimeData>& runtime, IRepromptContainer& container, int confirmId) {
    return panelFor(runtime, container, VTableManager::GetGameContinueConfirmByID(confirmId), true);
}
}  // namespace VM3GameContinueReprompt
