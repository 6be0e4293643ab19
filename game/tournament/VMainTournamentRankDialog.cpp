#include "game/tournament/VMainTournamentRankDialog.h"

#include "game/account/VChannelInfo.h"
#include "game/activities/chests/VChestRewardDialog.h"
#include "game/activities/chests/VChestUtils.h"
#include "game/playerdata/VUserData.h"
#include "game/runtime/GameUtils/Text.h"
#include "game/shell/maindialog/VGameStartButton.h"
#include "game/tournament/VTournamentData.h"
#include "game/tournament/VTournamentHelper.h"
#include "game/ui/text/VLocalizeLabel.h"

TYPE_NAME(VMainTournamentRankDialog, "Main_Tournament_Rank_Dialog");
TYPE_NAME(VGameDialogBase, "Main_Tournament_Help_Dialog");

static VTournamentData& shownRecord() { return *VTournamentHelper::TournamentData(); }

void VMainTournamentRankDialog::ShowLastRank(const Shared<UIRankData>& uiRankData) {
    _request = !uiRankData;
    if (_request) return;  // Start asks for one
    Init();
    ShowRank(uiRankData, false);
}

void VMainTournamentRankDialog::Start() {
    Listen<GameEvents::TournamentClickRankReward>([this](auto& e) {
        if (e.item) ShowRewardBubble(e.item->GetRewardPosition(), static_cast<int>(e.item->GetRank()));
    });
    Listen<GameEvents::TournamentUpdateState>([this](auto& e) {
        if (_showDialogState == VTournamentState::OPEN && e.tournamentState == VTournamentState::CLOSE) OnClose();
    });
    if (!_request) return;
    Init();
    AskForRank();
}

// ---- what it says about the tournament ----

void VMainTournamentRankDialog::Init() {
    const bool isOpen = VTournamentHelper::IsOpen();
    countDownObj->SetActive(isOpen);
    endTextObj->SetActive(!isOpen);
    VLocalizeLabel::SetText(normalText, isOpen       ? "TID_CODE_START"
                                        : CanShare() ? "TID_CODE_TOURNAMENT_SHARE"
                                                     : "TID_CODE_TOURNAMENT_SHUT");
    VLocalizeLabel::SetText(descLabel, isOpen ? "TID_CODE_TOURNAMENT_RANK_DESC1" : "TID_CODE_TOURNAMENT_RANK_DESC5");
    selfOfflineItem->Init();
    for (const auto& face : podium) face->object->SetActive(false);
    waiting->SetActive(true);
    offline->SetActive(false);
    tournamentRankListView->object->SetActive(false);
    UpdateCountdown();
    Repeat(0.5, [this] { UpdateCountdown(); });
}

// At the end the last text stays.
void VMainTournamentRankDialog::UpdateCountdown() {
    const int seconds = VTournamentHelper::TournamentCountDown();
    if (seconds > 0) VLocalizeLabel::SetPlainText(countDownLabel, GameUtils::DurationToHMSOrDayUnified(seconds));
}

bool VMainTournamentRankDialog::CanShare() const {
    return VChannelInfo::IsOurOwn() && VTournamentHelper::IsShareOtaResReady();
}

// ---- the list ----

void VMainTournamentRankDialog::AskForRank() {
    const bool isLastRank = !shownRecord().lastRankId->empty();
    const std::string rankId = isLastRank ? *shownRecord().lastRankId : shownRecord().EndShowRankId();
    auto answer = own([this, isLastRank](const Shared<UIRankData>& uiRankData, bool isForgotten) {
        if (gone()) return;
        if (isForgotten) return VTournamentHelper::HandleSettlementTourNotExist(Ref<VGameDialogBase>(this));
        ShowRank(uiRankData, isLastRank);
    });
    Send(GameEvents::RequestTournamentRank::Create(Ref<Component>(this), rankId, answer));
}

int VMainTournamentRankDialog::GetSelfIndex(const UIRankData::Rows& rows) {
    const auto self =
        std::ranges::find(rows, VUserData::Current()->GetUserId(), [](const auto& row) { return row->uid; });
    return self == rows.end() ? -1 : static_cast<int>(self - rows.begin());
}

void VMainTournamentRankDialog::ShowRank(const Shared<UIRankData>& uiRankData, bool isLastRank) {
    _showDialogState = VTournamentHelper::TournamentState();
    waiting->SetActive(false);
    if (!uiRankData) return ShowOffline(isLastRank);
    if (isLastRank)
        VLocalizeLabel::SetText(descLabel, VTournamentHelper::IsReachRewardRank(uiRankData->selfRank)
                                               ? "TID_CODE_TOURNAMENT_RANK_DESC2"
                                               : "TID_CODE_TOURNAMENT_RANK_DESC3");
    StartRoutine(Present(uiRankData, isLastRank));
}

void VMainTournamentRankDialog::ShowOffline(bool isLastRank) {
    offline->SetActive(true);
    selfOfflineItem->ShowSelfOffline();
    if (isLastRank) VLocalizeLabel::SetText(descLabel, "TID_CODE_TOURNAMENT_RANK_DESC4");
}

void VMainTournamentRankDialog::ShowPodium(const UIRankData::Rows& rows) {
    for (int i = 0; i < podium.Count(); ++i) {
        const bool isThere = i < rows.Count() && rows[i]->score > 0;
        podium[i]->object->SetActive(isThere);
        if (isThere) podium[i]->Show(*rows[i]);
    }
}

// Who stood lower before is seen climbing from there; who has just joined comes from the very end.
Routine VMainTournamentRankDialog::Present(Shared<UIRankData> uiRankData, bool isLastRank) {
    UIRankData::Rows rows = uiRankData->rankList;
    std::ranges::stable_sort(rows, {}, [](const auto& row) { return row->rank; });
    const int self = GetSelfIndex(rows), last = rows.Count() - 1;
    const int before = std::max<int>(shownRecord().lastSelfRank, shownRecord().CurSelfRank) - 1;
    VTournamentHelper::UpdateCurRank(static_cast<int>(uiRankData->selfRank));

    tournamentRankListView->object->SetActive(true);
    tournamentRankListView->Init(rows, self);
    tournamentRankListView->ScrollTo(0);
    ShowPodium(rows);
    if (isLastRank) {
        DoTournamentComplete(*uiRankData);
        co_return;
    }
    const bool hasJustJoined = !shownRecord().isFirstRequest && !shownRecord().IsReceiveJoinRankReward;
    blocker->SetActive(true);
    if (hasJustJoined && self >= 0 && self < last)
        co_await tournamentRankListView->Climb(last, std::max(0.6f, static_cast<float>(last - self) * 0.06f));
    else if (self >= 0 && self < before && before <= last)
        co_await tournamentRankListView->Climb(before,
                                               std::clamp(static_cast<float>(before - self) * 0.15f, 0.4f, 1.5f));
    else
        co_await tournamentRankListView->Appear();
    if (hasJustJoined) ShowJoinRankReward();
    blocker->SetActive(false);
}

// ---- rewards ----

void VMainTournamentRankDialog::ShowJoinRankReward() {
    auto row = VTournamentHelper::GetTournamentTableEntry();
    auto chest = row ? VTableManager::GetChestByID(row->StartChest) : nullptr;
    if (!chest) return;
    VChestRewardDialog::PushOver(Ref<VGameDialogBase>(this), ChestRewards::Draw({chest->Id}),
                                 {.chestPosition = rewardBubble->object->WorldPosition(),
                                  .chestIcon = chest->Animation,
                                  .slot = "common_rank",
                                  .title = chest->Title,
                                  .desc = chest->Desc});
    shownRecord().IsReceiveJoinRankReward = true;
}

void VMainTournamentRankDialog::DoTournamentComplete(const UIRankData& list) {
    constexpr double untilTheListIsSeen = 1;
    const int rank = static_cast<int>(list.selfRank);
    const int score = static_cast<int>(list.GetRankScore(VUserData::Current()->GetUserId()));
    blocker->SetActive(true);
    Delay(VTournamentHelper::IsReachRewardRank(rank) ? untilTheListIsSeen : 0, [this, rank, score] {
        auto closed = own([this] {
            if (!gone()) blocker->SetActive(false);
        });
        auto stateChanged = own([this] { _isUpdateState = true; });
        Send(GameEvents::TournamentComplete::Create(rank, score, rewardBubble->object->WorldPosition(), false, closed,
                                                    stateChanged));
    });
}

// Of a settled tournament it shows what was paid.
void VMainTournamentRankDialog::ShowRewardBubble(Vector3 pos, int rank) {
    constexpr float above = 36;
    auto row = VTournamentHelper::GetTournamentTableEntry();
    if (!row) return;
    const bool isPaid = !VTournamentHelper::IsOpen() && !VTournamentHelper::IsSettlementNotCompleted();
    const int chestId = isPaid ? VTournamentHelper::GetReceiveChestByIndex(row, rank - 1)
                               : VTournamentHelper::GetChestByIndex(row, rank - 1);
    rewardBubble->ShowChest(rank, chestId, pos + Vector3{0, above});
}

// ---- buttons ----

void VMainTournamentRankDialog::OnHelp() { VTournamentHelper::ShowHelp("Main_Tournament_Help_Dialog"); }

void VMainTournamentRankDialog::OnClickHandle() {
    if (VTournamentHelper::IsOpen()) return VGameStartButton::CloseAndPrepareNextLevel(Ref<VGameDialogBase>(this));
    if (!CanShare()) return OnClose();
    if (offline->Active()) return GameUtils::Prompt("TID_UI_NO_NETWORK_SYSTEM_DESC");
    const int rank = shownRecord().CurSelfRank;
    const std::string id = VTournamentHelper::GetShareId(rank);
    if (!id.empty()) Send(GameEvents::ShareTournament::Create(id, rank));
}

void VMainTournamentRankDialog::OnClose() {
    if (isClosing) return;
    Send(GameEvents::CloseTournamentRankDialog::Create(false, VTournamentHelper::GetTourmentType(), _isUpdateState));
    VGameDialogBase::OnClose();
}
