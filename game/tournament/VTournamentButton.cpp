#include "game/tournament/VTournamentButton.h"

#include "game/activities/VCalenderLogic.h"
#include "game/events/Ask.h"
#include "game/runtime/GameUtils/Text.h"
#include "game/runtime/VGameRuntime.h"
#include "game/shell/maindialog/HomeButton.h"
#include "game/tournament/VTournamentData.h"
#include "game/tournament/VTournamentHelper.h"
#include "game/ui/text/VLocalizeLabel.h"

TYPE_NAME(VTournamentButton, "VTournamentButton");
static const HomeButton tournamentButtons[] = {
    {"Button-tournament-race", HomeColumn::Right, 210, "tournament"},
    {"Button-tournament", HomeColumn::Right, 220, "tournament"},
};

using enum VTournamentHelper::ChangeScoreKey;

std::string VTournamentButton::ActivityTag() const { return VTournamentHelper::ActivityTag; }
bool VTournamentButton::IsItsType() const { return VTournamentHelper::GetTourmentType().starts_with(tourmentType); }

void VTournamentButton::Start() {
    Listen<GameEvents::TournamentUpdateState>([this](auto&) { UpdateUI(); });
    Listen<GameEvents::TournamentSettlementCompleted>([this](auto&) { UpdateUI(); });
    Listen<GameEvents::TournamentProcessRewardClaimed>([this](auto&) { UpdateUI(); });
    Listen<GameEvents::TournamentRefreshEndShowRank>([this](auto&) { UpdateUI(); });
    Listen<GameEvents::TournamentUpdateRank>([this](auto&) { UpdateRankUi(false); });
    VEventButton::Start();
}

// ---- what it shows ----

// A chest alone does not bring the button back before the calendar can tell whether the next tournament runs.
static bool hasSomethingAfterTheEnd() {
    const bool hasChest = VCalenderLogic::Initialized() && VTournamentHelper::GetNextProcReward() >= 0;
    return VTournamentHelper::IsSettlementNotCompleted() || hasChest || VTournamentHelper::IsEndShowRank();
}

bool VTournamentButton::ShouldShowButton() const {
    return IsItsType() && !VTournamentHelper::IsResourceNeedDownloaded() &&
           (VTournamentHelper::IsOpen() || hasSomethingAfterTheEnd());
}

int VTournamentButton::GetCountDown() const {
    const int seconds = VTournamentHelper::IsOpen() ? VTournamentHelper::TournamentCountDown() : 0;
    return seconds > 0 ? seconds : -1;
}

void VTournamentButton::UpdateCountDownUI() {
    VEventButton::UpdateCountDownUI();
    tipObj->SetActive(!Application::hasNetwork);
    if (!chestTips) return;
    auto row = VTournamentHelper::GetTournamentTableEntry();
    bool canOpen = false;
    for (int i = 0; row && i < row->PointCount; ++i) canOpen |= VTournamentHelper::IsProcChestCanClaim(i);
    chestTips->SetActive(canOpen);
}

void VTournamentButton::UpdateOtherUI() {
    if (const std::string icon = VTournamentHelper::GetTournamentIconPath(); !icon.empty()) Icon->sprite = icon;
    if (!VTournamentHelper::IsOpen())
        VLocalizeLabel::SetText(
            TxtTime, VTournamentHelper::IsEndShowRank() ? "TID_CODE_TOURNAMENT_ICON_FINISH" : "TID_UI_FINISHED");
    UpdateRankUi(true);
}

// Before the new points have flown in it still shows the place that he had without them.
void VTournamentButton::UpdateRankUi(bool isBeforeFlight) {
    if (!rankText) return;
    auto record = VTournamentHelper::TournamentData();
    const bool isListed = VTournamentHelper::IsCommon() && IsItsType() && !VGameRuntime::IsOffline() &&
                          !record->isFirstRequest && record->CurSelfRank >= 1;
    const bool isOldPlace = isBeforeFlight && record->lastSelfRank >= 1 && ShouldAddScore();
    const int place = isOldPlace ? record->lastSelfRank : record->CurSelfRank;
    VLocalizeLabel::SetPlainText(rankText, isListed ? std::to_string(place) : "");
}

// ---- what the last level has brought ----

bool VTournamentButton::ShouldAddScore() const {
    return IsItsType() && VTournamentHelper::IsOpen() && VTournamentHelper::GetChangeScore(FlyAnim) >= 1;
}

void VTournamentButton::RefreshAddScoreUI() {
    VLocalizeLabel::SetPlainText(addScore, "+" + std::to_string(VTournamentHelper::GetChangeScore(FlyAnim)));
    VTournamentHelper::ResetChangeScore(FlyAnim);
}

void VTournamentButton::OnAnimationFinished() {
    UpdateRankUi(false);
    VEventButton::OnAnimationFinished();
}

void VTournamentButton::UpdateTipsUi() { VTournamentHelper::ResetChangeScore(BtnTip); }

// ---- a tap ----

void VTournamentButton::OnClickButton() {
    Send<GameEvents::CheckMainDialogMenu>();
    const bool isOpen = VTournamentHelper::IsOpen();
    if ((!isOpen && !hasSomethingAfterTheEnd()) || !Ask<GameEvents::CheckNetworkAccessibleState>()) return;
    if (isOpen && VTournamentHelper::TournamentData()->isFirstRequest && VTournamentHelper::IsCommon()) {
        VTournamentHelper::ShowTournamentDetailDialog();
        return;
    }
    VTournamentHelper::ShowTournamentMainDialog(loose([](const Ref<VGameDialogBase>& dialog) {
        if (!dialog) GameUtils::Prompt("TID_CODE_TOURNAMENT_END_WAITING");
    }));
}
