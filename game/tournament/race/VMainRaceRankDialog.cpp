#include "game/tournament/race/VMainRaceRankDialog.h"

#include "game/activities/chests/VChestRewardDialog.h"
#include "game/playerdata/VUserData.h"
#include "game/shell/maindialog/VGameStartButton.h"
#include "game/shell/profile/VMainRaceChangeNameDialog.h"
#include "game/tournament/VTournamentData.h"
#include "game/tournament/VTournamentHelper.h"
#include "game/ui/VUIManager.h"
#include "game/ui/text/VLocalizeLabel.h"

TYPE_NAME(VMainRaceRankDialog, "Main_Race_Rank_Dialog");
TYPE_NAME(VGameDialogBase, "Main_Race_Help_Dialog");

namespace {
VTournamentData& raceRecord() { return *VTournamentHelper::TournamentData(); }

// The player first, then the others in an order that stays whatever they score.
UIRankData::Rows inLanes(UIRankData::Rows rows) {
    const std::string& own = VUserData::Current()->GetUserId();
    std::ranges::stable_sort(rows, [&own](const auto& one, const auto& other) {
        const bool isOwn = one->uid == own, isOtherOwn = other->uid == own;
        if (isOwn != isOtherOwn) return isOwn;
        return one->uid != other->uid ? one->uid < other->uid : one->userName < other->userName;
    });
    return rows;
}
}  // namespace

void VMainRaceRankDialog::Start() {
    Listen<GameEvents::ClaimTournamentReward>([this](auto&) { InitProcess(); });
    timeLeft->Init(&VTournamentHelper::TournamentCountDown);
}

void VMainRaceRankDialog::Init(const Shared<UIRankData>& lastRankData) {
    _isRunning = VTournamentHelper::IsOpen();
    for (const auto& part : {finishObj, rankRoot, btnPlay, btnFinish, offline, goClickBlocker}) part->SetActive(false);
    hintChangeName->SetActive(!VTournamentHelper::CheckHintChangeName());
    waiting->SetActive(!lastRankData);
    InitProcess();
    if (lastRankData)
        ShowBoard(lastRankData);
    else
        AskForBoard();
}

void VMainRaceRankDialog::AskForBoard() {
    const bool isSettled = raceRecord().lastRankId->empty();
    const std::string rankId = isSettled && !_isRunning ? raceRecord().ProcEndRankId() : *raceRecord().lastRankId;
    auto answer = own([this](const Shared<UIRankData>& board, bool isForgotten) {
        if (gone()) return;
        if (isForgotten) return VTournamentHelper::HandleSettlementTourNotExist(Ref<VGameDialogBase>(this));
        waiting->SetActive(false);
        ShowBoard(board);
    });
    Send(GameEvents::RequestTournamentRank::Create(Ref<Component>(this), rankId, answer));
}

void VMainRaceRankDialog::ShowBoard(const Shared<UIRankData>& board) {
    offline->SetActive(!board);
    if (!board) return;
    rankRoot->SetActive(_isRunning);
    btnPlay->SetActive(_isRunning);
    finishObj->SetActive(!_isRunning);
    btnFinish->SetActive(!_isRunning);
    if (_isRunning)
        ShowRacing(*board);
    else
        ShowFinish(*board);
    CollectReward(static_cast<int>(board->selfRank));
}

// The logic gives what the place earns, if anything is due.
void VMainRaceRankDialog::CollectReward(int rank) {
    if (isClosing) return;
    goClickBlocker->SetActive(true);
    _rewardClaimed = true;
    auto closed = own([this] {
        if (!gone()) goClickBlocker->SetActive(false);
    });
    auto stateChanged = own([this] { _isUpdateState = true; });
    Send(GameEvents::RaceTournamentAutoCollectReward::Create(rank, closed, true, false, stateChanged));
}

// ---- the result ----

void VMainRaceRankDialog::ShowFinish(const UIRankData& board) {
    const int64_t own = board.selfRank;
    for (int i = 0; i < rankItemInfos.Count(); ++i) {
        const auto row = std::ranges::find(board.rankList, i + 1, [](const auto& each) { return each->rank; });
        const bool isThere = own >= 1 && row != board.rankList.end();
        rankItemInfos[i]->Init(isThere ? *row : nullptr);
        if (i >= podium.Count()) continue;
        podium[i]->object->SetActive(isThere);
        if (isThere) podium[i]->Show(**row);
    }
    for (int i = 0; i < podImage.Count(); ++i) podImage[i]->SetActive(own == i + 1);
    constexpr int64_t ofAllOthers = 4;
    rankResult->object->SetActive(own != 0);
    auto tournament = VTournamentHelper::GetTournamentTableEntry();
    if (own == 0 || !tournament) return;
    const int64_t result = own >= 1 && own < ofAllOthers ? own : ofAllOthers;
    VLocalizeLabel::SetText(rankResult, tournament->FinishDesc + std::to_string(result));
}

// ---- the lanes ----

void VMainRaceRankDialog::ShowRacing(const UIRankData& board) {
    const UIRankData::Rows rows = inLanes(board.rankList);
    const int lanes = std::min(raceItems.Count(), rows.Count());
    int64_t low = std::numeric_limits<int64_t>::max(), high = 0;
    for (int i = 0; i < lanes; ++i) {
        low = std::min(low, rows[i]->score);
        high = std::max(high, rows[i]->score);
    }
    auto placeOf = [low, high](int64_t score) {
        return low < high ? Clamp01(static_cast<float>(score - low) / static_cast<float>(high - low)) : 0;
    };
    for (int i = 0; i < raceItems.Count(); ++i) {
        raceItems[i]->Init(i < lanes ? rows[i] : nullptr);
        if (i >= lanes) continue;
        raceItems[i]->ShowLeader(rows[i]->rank == 1 && rows[i]->score > 0);
        raceItems[i]->PlaceAt(placeOf(rows[i]->score));
    }
    if (lanes > 0) RunOwnLane(rows[0]->score, placeOf);
}

// From where he was when he last looked.
void VMainRaceRankDialog::RunOwnLane(int64_t score, Function<float(int64_t)> placeOf) {
    const int last = Preferences.GetInt(KEY_LAST_SCORE, -1);
    Preferences.SetInt(KEY_LAST_SCORE, static_cast<int>(score));
    if (last < 0 || last >= score) return;
    raceItems[0]->PlaceAt(placeOf(last));
    raceItems[0]->RunTo(placeOf(score));
}

// ---- chests on the way ----

void VMainRaceRankDialog::InitProcess() {
    auto row = VTournamentHelper::GetTournamentTableEntry();
    List<int> slots;
    for (int slot = 0; row && slot < row->PointCount; ++slot)
        if (row->GetPointByIndex(slot) > 0 && row->GetRewardByIndex(slot) > 0) slots.push_back(slot);
    const float top = slots.empty() ? 1 : static_cast<float>(row->GetPointByIndex(slots.back()));
    for (int i = 0; i < chestList.Count(); ++i) {
        chestList[i]->object->SetActive(i < slots.Count());
        if (i >= slots.Count()) continue;
        const int points = row->GetPointByIndex(slots[i]);
        chestList[i]->Init(slots[i], points, own([this](int slot) { ClickChest(slot); }));
        chestList[i]->object->position.x = Lerp(minX, maxX, static_cast<float>(points) / top);
    }
    processImg->fill = Clamp01(static_cast<float>(raceRecord().score()) / top);
}

void VMainRaceRankDialog::ClickChest(int index) {
    auto row = VTournamentHelper::GetTournamentTableEntry();
    if (!row || VTournamentHelper::IsProcChestClaimed(index)) return;
    const auto item = std::ranges::find(chestList, index, [](const auto& each) { return each->ChestIndex(); });
    const Vector3 position = (*item)->object->WorldPosition();
    const int chestId = row->GetRewardByIndex(index);
    if (!VTournamentHelper::IsProcChestCanClaim(index)) return ShowRewardBubble(position, chestId);
    auto chest = VTableManager::GetChestByID(chestId);
    if (!chest) return Log::Error("tournament {0} has no chest {1}", row->Id, chestId);
    raceRecord().ReceiveProcReward(index);
    VChestRewardDialog::PushOver(Ref<VGameDialogBase>(this), ChestRewards::Draw({chestId}),
                                 {.chestPosition = position,
                                  .chestIcon = chest->Animation,
                                  .slot = VTournamentHelper::GetBiSlotName(),
                                  .title = chest->Title});
    Send<GameEvents::TournamentProcessRewardClaimed>();
    InitProcess();
}

void VMainRaceRankDialog::ShowRewardBubble(Vector3 position, int chestId) {
    constexpr float above = 50;
    rewardBubble->ShowChest(chestId, chestId, position + Vector3{0, above});
}

// ---- buttons ----

void VMainRaceRankDialog::OnHelp() { VTournamentHelper::ShowHelp("Main_Race_Help_Dialog"); }

void VMainRaceRankDialog::OnGo() { VGameStartButton::CloseAndPrepareNextLevel(Ref<VGameDialogBase>(this)); }

void VMainRaceRankDialog::OnClickChangeName() {
    hintChangeName->SetActive(false);
    const char* step = VTournamentHelper::SaveHintChangeNamePrefs() ? "pop_up" : "open";
    VUIManager::PushDialog<VMainRaceChangeNameDialog>("Main_Race_Change_Name_Dialog")->Init();
    Send(BiEvents::VGB_SendChangeName::Create(false, step, VUserData::Current()->PlayerHeadIconId(), "role"));
}

void VMainRaceRankDialog::OnClose() {
    if (isClosing) return;
    VGameDialogBase::OnClose();
    Send(GameEvents::CloseTournamentRankDialog::Create(_rewardClaimed, VTournamentHelper::GetTourmentType(),
                                                       _isUpdateState));
}
