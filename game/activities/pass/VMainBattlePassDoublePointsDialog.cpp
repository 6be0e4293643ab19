#include "game/activities/pass/VMainBattlePassDoublePointsDialog.h"

#include "game/activities/pass/PassDialogs.h"
#include "game/activities/pass/VBattlePassDoublePointHelper.h"
#include "game/activities/pass/VBattlePassHelper.h"
#include "game/runtime/GameUtils/Text.h"
#include "game/shell/maindialog/VGameStartButton.h"
#include "game/ui/text/VLocalizeLabel.h"

TYPE_NAME(VMainBattlePassDoublePointsDialog, "Main_Battle_Pass_Double_Points_Dialog");

void VMainBattlePassDoublePointsDialog::Start() {
    PassDialogs::ShowSeason(crown);
    auto event = VBattlePassHelper::GetBattlePassEvtEntry();
    auto config = VBattlePassDoublePointHelper::DoublePointCfg();
    VLocalizeLabel::SetText(desc, "TID_CODE_BATTLE_PASS_DOUBLE_POINTS_DESC", config ? config->PointsRatio : 1,
                            event ? GameUtils::Localization(event->Title) : "");
    countdownLabel->Init(VBattlePassDoublePointHelper::ActivityCountDown);
}

void VMainBattlePassDoublePointsDialog::OnPlay() {
    if (!_needPlayLevel) return OnClose();
    CloseAndPreserveMask(&VGameStartButton::PrepareNextLevel, false);
}
