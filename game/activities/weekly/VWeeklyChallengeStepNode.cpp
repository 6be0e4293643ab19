#include "game/activities/weekly/VWeeklyChallengeStepNode.h"

#include "game/activities/weekly/VChallengeLogic.h"
#include "game/runtime/GameUtils/Text.h"
#include "game/runtime/VGameRuntime.h"
#include "game/ui/VUIManager.h"

TYPE_NAME(VWeeklyChallengeStepNode, "VWeeklyChallengeStepNode");

void VWeeklyChallengeStepNode::Start() {
    Listen<ChallengeProps::State>([this](auto& e) {
        activeStep->SetActive(e.state == VPeriodState::OPEN);
        inactiveStep->SetActive(e.state == VPeriodState::CLOSE);
    });
    Listen<ChallengeProps::StepLeft>([this](auto& e) {
        normalStep->SetActive(!e.isInRecovery);
        boughtStep->SetActive(e.isInRecovery);
        ShowRecovered();
    });
}

void VWeeklyChallengeStepNode::ShowRecovered() {
    auto logic = VGameRuntime::GetLogic<VChallengeLogic>();
    if (!logic || !logic->stepRecovered()) return;
    logic->FinishStepRecoveredDisplay();
    Delay(0.2, [this] {
        PlayAnimation("weekly_step_tips");
        Send(GameEvents::PlaySound::Create("ui_weekly_step"));
    });
}

void VWeeklyChallengeStepNode::OnClickMovesDetail() {
    VUIManager::PushDialogIfNotExist<VGameDialogBase>("Main_Weekly_Challenge_Moves_Detail_Dialog");
}
void VWeeklyChallengeStepNode::OnClickMovesPurchase() {
    VUIManager::PushDialogIfNotExist<VGameDialogBase>("Main_Weekly_Challenge_Move_Recover_Purchase_Dialog");
}
void VWeeklyChallengeStepNode::OnClickNotInWeeklyChallenge() {
    GameUtils::Prompt("TID_CODE_NOT_IN_WEEKLY_CHALLENGE_TIPS");
}
