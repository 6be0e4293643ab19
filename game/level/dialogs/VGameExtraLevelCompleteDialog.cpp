#include "game/level/dialogs/VGameExtraLevelCompleteDialog.h"

#include "game/playerdata/VUserData.h"
#include "game/runtime/GameUtils/Scene.h"
#include "game/shell/popup/VNewFeatureUtils.h"
#include "game/ui/counters/CurrencyLabels.h"

TYPE_NAME(VMatch3::VGameExtraLevelCompleteDialog, "Game_Extra_Level_Complete_Dialog");

namespace VMatch3 {
void VGameExtraLevelCompleteDialog::Init(int gemCount, Callback<> callback) {
    _callback = std::move(callback);
    object->SetSiblingIndex(-1);
    GameUtils::FindChildTypeRecursive<VUserGemLabel>(object)->SetInitValue(VUserData::Current()->GetGems() - gemCount);
    gemTrans->SetActive(gemCount > 0);
    gemLabelTrans->SetActive(gemCount > 0);
    gemLabelTxt->text = std::to_string(gemCount);
    PlayAnimation("game_level_complete_open" + LoadVehicle(), [this] { canTapToContinue = true; });
    PlaySound("m_pass_reward");
    WearPlainSkin();
    DriveIn("close_in", "close_stand");
}

void VGameExtraLevelCompleteDialog::OnContinue() {
    if (VUIManager::GetTop().get() != this || !std::exchange(canTapToContinue, false)) return;
    if (!VNewFeatureUtils::GetEntryOpenByLevel(VUserData::Current()->GetLevel())) LevelDialogs::ShowAdvertSoon();
    PlayAnimation("game_level_complete_open_A");
    // The gems are paid already: a count of 0 only lets the icons fly.
    Send(GameEvents::UserAddItemWithAnim::Create(VItemType::GEM, 0, "", gemImageTrans->WorldPosition()));
    DriveOut("close_out");
    Delay(1.5, [this] { VUIManager::PopDialog(this, std::exchange(_callback, nullptr)); });
}
}  // namespace VMatch3
