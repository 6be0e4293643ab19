#include "game/room/dialogs/VMainAllClearCelebrateDialog.h"

#include "game/resources/VResourceManager.h"
#include "game/ui/VUIManager.h"
#include "game/ui/widgets/VRecycleTarget.h"

TYPE_NAME(VMainAllClearCelebrateDialog, "Main_All_Clear_Celebrate_Dialog");

void VMainAllClearCelebrateDialog::Start() {
    SetIgnoreMask(true);
    Delay(3, [this] { OnClose(); });
}

float VMainAllClearCelebrateDialog::OnPop(Callback<> callback) {
    Callback<> landed = [] { Send<GameEvents::AllClearAnimationFinished>(); };
    if (Ref<SceneObject> target = GetFlyTarget()) {
        auto effect =
            VResourceManager::CreateSync<SceneObject>("Main/FX/fx_fly_recycle", VUIManager::Instance()->topUITrans);
        Send(GameEvents::FlyEffectAnim::Create(effect, {0, 0, 1}, target, landed, false, 0.5f, true));
    } else {
        landed();
    }
    return VGameDialogBase::OnPop(std::move(callback));
}

Ref<SceneObject> VMainAllClearCelebrateDialog::GetFlyTarget() {
    Ref<SceneObject> last;
    for (auto& target : VUIManager::Instance()->object->GetBelow<VRecycleTarget>())
        if (target->Running() && target->isTarget) last = target->GetFlyTarget();
    return last;
}
