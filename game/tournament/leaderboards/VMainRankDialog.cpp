#include "game/tournament/leaderboards/VMainRankDialog.h"

#include "game/playerdata/VUserData.h"
#include "game/runtime/GameUtils/Text.h"
#include "game/runtime/VTimeUtils.h"
#include "game/tournament/leaderboards/VMainRankRewardDetailDialog.h"
#include "game/tournament/leaderboards/VRankHelper.h"
#include "game/ui/VUIManager.h"
#include "game/ui/text/VLocalizeLabel.h"

TYPE_NAME(VMainRankDialog, "Main_Rank_Dialog");

void VMainRankDialog::Start() {
    SelectTab(_currentType);
    ShowCountdown();
    Repeat(1, [this] { ShowCountdown(); });
}

void VMainRankDialog::OnClose() {
    ListOf(_currentType)->Close();
    VGameDialogBase::OnClose();
}

void VMainRankDialog::OnReward() {
    _detailDialog = VUIManager::PushDialog<VMainRankRewardDetailDialog>("Main_Rank_Reward_Detail_Dialog");
    _detailDialog->Init(_currentType, BoardOf(_currentType).selfRank);
}

// ---- the countdown ----

int VMainRankDialog::SecondsUntilReward(DateTime utc) {
    constexpr int monday = 1, daysOfAWeek = 7, hour = 5;
    const int days = (monday + daysOfAWeek - utc.DayOfWeek()) % daysOfAWeek;
    DateTime reward = utc.Date().AddDays(days).AddSeconds(hour * VTimeUtils::One_Hour_Second);
    if (reward < utc) reward = reward.AddDays(daysOfAWeek);
    return static_cast<int>(reward - utc);
}

void VMainRankDialog::ShowCountdown() {
    const int seconds = SecondsUntilReward(ServerTime::Now().Utc());
    VLocalizeLabel::SetText(countDownLabel, "TID_CODE_RANK_REWARD_TIME", GameUtils::DurationToHMSOrDayUnified(seconds));
}

// ---- a board ----

void VMainRankDialog::SelectTab(RankType type) {
    _currentType = type;
    noRank->SetActive(false);
    for (size_t i = 0; i < _boards.size(); ++i) {
        const bool isChosen = i == static_cast<size_t>(type);
        chosenTabs[i]->SetActive(isChosen);
        otherTabs[i]->SetActive(!isChosen);
        rankListView[i]->object->SetActive(false);
    }
    waiting->SetActive(true);
    if (!std::exchange(BoardOf(type).isRequesting, true)) ShowRank(type);
}

void VMainRankDialog::ShowRank(RankType type) {
    ListOf(type)->ScrollTo(0);
    Send(GameEvents::ShowRank::Create(type, own([this](bool ok, RankType answered, const Shared<UIRankData>& board) {
        if (!gone()) OnRank(ok, answered, board);
    })));
}

void VMainRankDialog::OnRank(bool ok, RankType type, const Shared<UIRankData>& board) {
    constexpr int fewestRows = 6;
    BoardOf(type).isRequesting = false;
    if (type != _currentType) return;
    waiting->SetActive(false);
    const bool isThere = board && board->rankList.Count() >= fewestRows;
    noRank->SetActive(!isThere);
    if (isThere) ShowBoard(type, *board);
    if (!ok) GameUtils::Prompt("TID_UI_NO_NETWORK_SYSTEM_DESC");
}

void VMainRankDialog::ShowBoard(RankType type, const UIRankData& board) {
    BoardOf(type).selfRank = board.selfRank;
    if (_detailDialog) _detailDialog->RefreshSelfRank(board.selfRank);

    UIRankData::Rows rows = board.rankList;
    std::ranges::stable_sort(rows, {}, [](const auto& row) { return row->rank; });
    const std::string& ownId = VUserData::Current()->GetUserId();
    const auto own = std::ranges::find(rows, ownId, [](const auto& row) { return row->uid; });
    const int ownIndex = own == rows.end() ? -1 : static_cast<int>(own - rows.begin());
    ListOf(type)->object->SetActive(true);
    ListOf(type)->Init(rows, ownIndex, GetSpecialIndex(board.selfRank, rows.Count()));
}

int VMainRankDialog::GetSpecialIndex(int64_t selfRank, int count) {
    constexpr int rowsAroundThePlayer = 20;
    const int rewarded = VRankHelper::GetMaxRankRegion();
    const bool followsOn = selfRank >= 0 && selfRank < rewarded + rowsAroundThePlayer;
    return rewarded >= count || followsOn ? -1 : rewarded - 1;
}
