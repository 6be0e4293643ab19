#include "game/activities/weekly/VWeeklyChallengeStartLevelNode.h"

#include "game/activities/weekly/VChallengeHelper.h"
#include "game/activities/weekly/VChallengeLogic.h"
#include "game/activities/weekly/VMainWeeklyChallengeCompleteDialog.h"
#include "game/activities/weekly/VUserChallengeData.h"
#include "game/activities/weekly/VWeeklyChallengeForeshowDialog.h"
#include "game/runtime/GameUtils/Text.h"
#include "game/ui/VUIManager.h"
#include "game/ui/text/VLocalizeLabel.h"

TYPE_NAME(VWeeklyChallengeStartLevelNode, "VWeeklyChallengeStartLevelNode");

using Helper = VChallengeHelper;

void VWeeklyChallengeStartLevelNode::Start() {
    Listen<ChallengeProps::State>([this](auto& e) {
        const bool isOpen = e.state == VPeriodState::OPEN;
        activeNode->SetActive(isOpen);
        preparationNode->SetActive(!isOpen);
        inactiveNode->SetActive(!isOpen);
        allClearNode->SetActive(Helper::StagetClear());
        inChallengeNode->SetActive(!Helper::StagetClear());
        VLocalizeLabel::SetText(textCurrentLevel, "TID_CODE_STAGE_NUM", Helper::GetCurrentNode().id);
    });
}

void VWeeklyChallengeStartLevelNode::OnClickStartLevel() {
    const VUserChallengeData& challenge = Helper::Data();
    if (challenge.stepLeft < 1 && VChallengeLogic::CanChallengeContinue()) {
        VUIManager::PushDialogIfNotExist<VGameDialogBase>("Main_Weekly_Challenge_Move_Recover_Purchase_Dialog");
        return;
    }
    if (!challenge.isNew) return Send(GameEvents::ChallengeOpenNode::Create(Helper::GetCurrentNode()));
    Send(GameEvents::EnterChallenge::Create(VChallengeChangePositionReason::INIT, true, loose([](bool hasEntered) {
        if (!hasEntered) GameUtils::Prompt("TID_CODE_WEEKLY_NOT_DOWNLOAD");
    })));
}

void VWeeklyChallengeStartLevelNode::OnClickAllClear() { VMainWeeklyChallengeCompleteDialog::Show(); }

void VWeeklyChallengeStartLevelNode::OnClickPreNotice() {
    constexpr const char* name = "Main_Weekly_Challenge_Foreshow_Dialog";
    if (auto dialog = VUIManager::PushDialogIfNotExist<VWeeklyChallengeForeshowDialog>(name))
        dialog->Init(VWeeklyChallengeForeshowScenario::EventNotOpen);
}
