#include "game/level/dialogs/VGamePalaceCompleteDialog.h"

#include "engine/motion/Tween.h"
#include "game/level/dialogs/DialogParts.h"
#include "game/palace/VPalaceData.h"
#include "game/palace/dialogs/PalaceLabels.h"
#include "game/palace/logic/VPalaceLogic.h"
#include "game/playerdata/VUserData.h"
#include "game/runtime/GameUtils/Scene.h"
#include "game/runtime/GameUtils/Text.h"

TYPE_NAME(VMatch3::VGamePalaceCompleteDialog, "Game_Palace_Complate_Dialog");

namespace VMatch3 {
void VGamePalaceCompleteDialog::Init(Shared<VEraseRuntimeData> runtime, int ticketCount, int startCount,
                                     bool isFirstWin, Callback<> callback) {
    _callback = std::move(callback);
    _originTicketCount = ticketCount;
    _isFirstWin = isFirstWin;
    object->SetSiblingIndex(-1);
    const VPalaceData& palace = *VUserData::Current()->PalaceData;
    GameUtils::FindChildTypeRecursive<VUserPalaceStarLabel>(object)->SetInitValue(palace.StarData.StarNum() -
                                                                                  startCount);
    GameUtils::FindChildTypeRecursive<VUserPalaceTicketLabel>(object)->SetInitValue(palace.TicketData.TicketNum() -
                                                                                    ticketCount);
    for (auto& part : {yuanbaoTrans, yuanbaoLabelTrans}) part->SetActive(ticketCount > 0);
    for (auto& part : {starTrans, starLabelTrans}) part->SetActive(startCount > 0);
    yuanbaoLabelTxt->text = std::to_string(ticketCount);
    starLabelTxt->text = std::to_string(startCount);
    _comps = VEraseStepHelper::TryLoadEraseStepComps(runtime->gameMode, VEraseStep::GameComplete, this, runtime);
    StartRoutine(Enter());
    // The dialog has appeared before its guests were loaded.
    VEraseStepHelper::Tell(_comps, &IEraseStepComponent::PlayAppearAnimation);
}

Routine VGamePalaceCompleteDialog::Enter() {
    tapToContinue->SetActive(false);
    co_await Seconds(1.5);
    co_await VEraseStepHelper::PlayAnimations(_comps);
    canTapToContinue = true;
    tapToContinue->SetActive(true);
}

void VGamePalaceCompleteDialog::IncreaseYuanBao(int addCount) {
    Tween::Value(this, _originTicketCount, _originTicketCount + addCount, 0.5f,
                 [this](int shown) { yuanbaoLabelTxt->text = GameUtils::ToLocalizedString(shown, "F0"); });
}

void VGamePalaceCompleteDialog::OnContinue() {
    if (VUIManager::GetTop().get() != this || !std::exchange(canTapToContinue, false)) return;
    LevelDialogs::ShowAdvertSoon();  // the map announces no new feature meanwhile, as the home may
    // All is paid already: a count of 0 only lets the icons fly.
    auto fly = [](VItemType type, const Ref<SceneObject>& from, const char* sound) {
        Send(GameEvents::UserAddItemWithAnim::Create(type, 0, "", from->WorldPosition(), "", 0, {}, sound));
    };
    fly(VItemType::PALACE_TICKET, yuanbaoImageTrans, VPalaceLogic::BuyPalaceTicketSoundName);
    fly(VItemType::PALACE_STAR, starImageTrans, VPalaceLogic::GetPalaceStarSoundName);
    Delay(0.3, [this] {
        yuanbaoLabelTrans->SetActive(false);
        starLabelTrans->SetActive(false);
    });
    Delay(1.15, [this] { VUIManager::PopDialog(this, std::exchange(_callback, nullptr)); });
}

float VGamePalaceCompleteDialog::Appear(Callback<> callback) {
    VEraseStepHelper::Tell(_comps, &IEraseStepComponent::PlayAppearAnimation);
    return VGameDialogBase::Appear(std::move(callback));
}

float VGamePalaceCompleteDialog::Disappear(Callback<> callback, bool needDestroy) {
    VEraseStepHelper::Tell(_comps, &IEraseStepComponent::PlayDisappearAnimation);
    return VGameDialogBase::Disappear(std::move(callback), needDestroy);
}
}  // namespace VMatch3
