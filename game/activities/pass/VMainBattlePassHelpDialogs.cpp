#include "game/activities/pass/VMainBattlePassHelpDialogs.h"

#include "game/activities/pass/PassDialogs.h"
#include "game/activities/pass/VBattlePassDoublePointHelper.h"
#include "game/activities/pass/VBattlePassHelper.h"
#include "game/level/dialogs/VBoosterTarget2.h"
#include "game/runtime/GameUtils/Text.h"
#include "game/shop/ShopCells.h"
#include "game/ui/text/VLocalizeLabel.h"

TYPE_NAME(VMainBattlePassHelpDialog, "VMainBattlePassHelpDialog");
TYPE_NAME(VMainBattlePassLevelHelpDialog, "VMainBattlePassLevelHelpDialog");
TYPE_NAME(VMainBattlePassBuyHelpDialog, "VMainBattlePassBuyHelpDialog");
TYPE_NAME(VMainBattlePassMoreStepHelpDialog, "VMainBattlePassMoreStepHelpDialog");

using Helper = VBattlePassHelper;

void VMainBattlePassHelpDialog::Start() {
    auto pass = Helper::GetBattlePassEntry();
    if (!pass) return;
    ShopCells::Show(energyPlane, Helper::IsHaveExtraEnergyPlane(pass));
    VLocalizeLabel::SetText(desc, "TID_CODE_BATTLE_PASS_HELP_DESC", GameUtils::Localization(pass->PassName));
    PassDialogs::ShowLook(avatar, avatarFrame);
    ShowDoublePoints();
}

void VMainBattlePassHelpDialog::ShowDoublePoints() {
    const auto ratio = VBattlePassDoublePointHelper::RunningRatio();
    ShopCells::Show(doublePointRoot, bool(ratio));
    ShopCells::Show(normalDesc, !ratio);
    ShopCells::Show(doublePointDesc, bool(ratio));
    if (!ratio) return;
    if (countdownLabel) countdownLabel->Init(VBattlePassDoublePointHelper::ActivityCountDown);
    if (doublePointDesc)
        VLocalizeLabel::SetText(doublePointDesc, "TID_CODE_BATTLE_PASS_DOUBLE_POINTS_HELP_DESC", *ratio);
}

void VMainBattlePassLevelHelpDialog::Start() {
    VLocalizeLabel::SetText(desc1, "TID_CODE_BATTLE_PASS_LEVEL_DESC_1");
    VLocalizeLabel::SetText(desc2, "TID_CODE_BATTLE_PASS_LEVEL_DESC_2");
    VLocalizeLabel::SetText(desc3, "TID_CODE_BATTLE_PASS_LEVEL_DESC_3");
}

void VMainBattlePassBuyHelpDialog::Init() {
    auto pass = Helper::GetBattlePassEntry();
    auto event = Helper::GetBattlePassEvtEntry();
    if (!pass) return;
    ShopCells::Show(haveEnergy, Helper::IsHaveExtraEnergyPlane(pass));
    PassDialogs::ShowLook(avatarImage, nullptr);
    if (!event) return;
    const std::string name = GameUtils::Localization(pass->PassName);
    VLocalizeLabel::SetText(m_Title, "TID_CODE_BATTLE_PASS_BUY_HELP_TITLE", name);
    VLocalizeLabel::SetText(m_DesText, "TID_CODE_BATTLE_PASS_BUY_HELP_DESC_1", name,
                            GameUtils::Localization(event->Title));
}

void VMainBattlePassMoreStepHelpDialog::Start() {
    auto pass = Helper::GetBattlePassEntry();
    if (!pass) return;
    VLocalizeLabel::SetText(descText, "TID_CODE_BATTLE_PASS_MORE_STEP_DESC_1", GameUtils::Localization(pass->PassName));
    VLocalizeLabel::SetText(rewardDescText, "TID_CODE_BATTLE_PASS_MORE_STEP_DESC_2",
                            VBoosterTargetMoreStep::ConfigRestoreStepNum());
    const auto extra = Helper::GetExtraChestRewardItem(pass->Id);
    if (Helper::IsFreeSteps(extra))
        ShopCells::SetSprite(moreStepImg, extra->ItemEntry->Icon);
    else
        VBoosterTargetMoreStep::SetMoreSprite(moreStepImg);
}
