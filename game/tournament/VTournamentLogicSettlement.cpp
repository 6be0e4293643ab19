// What a tournament gives once it is over. The record is settled in the same frame as the reward is granted; all that
// follows is show. Who asked is answered in any case, at the latest when the routine ends.
#include "game/activities/EventNow.h"
#include "game/activities/achievements/EAchievementType.h"
#include "game/activities/chests/PayUnasked.h"
#include "game/activities/chests/VChestRewardDialog.h"
#include "game/activities/chests/VChestUtils.h"
#include "game/playerdata/VUserData.h"
#include "game/runtime/GameUtils/Images.h"
#include "game/runtime/GameUtils/Text.h"
#include "game/runtime/VGameRuntime.h"
#include "game/runtime/VTimeUtils.h"
#include "game/shell/popup/PopFlow.h"
#include "game/shell/profile/VMainChangeNewAvatarDialog.h"
#include "game/tables/queries/VTableEntryUtils.h"
#include "game/tournament/VMainTournamentDivisionChangeDialog.h"
#include "game/tournament/VTournamentData.h"
#include "game/tournament/VTournamentHelper.h"
#include "game/tournament/VTournamentLogic.h"
#include "game/ui/ProtectScreen.h"
#include "game/ui/VMainWaitingDialog.h"
#include "game/ui/VUIManager.h"

namespace {
constexpr const char* KEY_RACE_REWARD = "tournament_race_reward";

VTournamentData& closedRecord() { return *VTournamentHelper::TournamentData(); }

void reportReward(const std::string& rankId, int rank, int score, int division) {
    Send(BiEvents::VGB_SendTournamentRankEnd::Create("reward", rankId, rank, score, closedRecord().EventUniqueId(),
                                                     closedRecord().LastTableEventId, division));
}

void countAchievement(int rank) {
    using enum EAchievementType;
    constexpr int lastOfTheBest = 3;
    if (VTournamentHelper::IsTournamentRaceType() && rank == 1)
        Send(VAchievementEvent::AchievementAction::Create(FourSpeedNo1));
    else if (VTournamentHelper::IsCommon() && rank >= 1 && rank <= lastOfTheBest)
        Send(VAchievementEvent::AchievementAction::Create(RankTop3));
}
}  // namespace

// ---- the queue of dialogs offers it ----

Ref<VGameDialogBase> VTournamentLogic::ShowSettlement() {
    if (!VGameRuntime::HasLoggedIn() || VGameRuntime::IsOffline() || VTournamentHelper::IsOpen()) return nullptr;
    if (!VTournamentHelper::IsSettlementNotCompleted()) {  // a chest on the way may be left: he is led to it once ever
        if (VTournamentHelper::GetNextProcReward() < 0 || Preferences.GetInt(KEY_RACE_REWARD) == 1) return nullptr;
        Preferences.SetInt(KEY_RACE_REWARD, 1);
    } else if (CheckRankExpireClear()) {
        UpdateTournamentData();
        return nullptr;
    } else if (VTournamentHelper::IsLastTableEntryNull()) {
        return nullptr;
    }
    return PopFlow(own([this](const Callback<>& next) { Settle(next); }));
}

// The ranking's dialog settles the tournament. When the next one runs already, that is done without a dialog.
void VTournamentLogic::Settle(const Callback<>& next) {
    bool isBeginner = false;
    if (VTournamentHelper::GetTournamentEventId(isBeginner) == -1) {
        VTournamentHelper::ShowTournamentMainDialog(loose([next](const Ref<VGameDialogBase>& dialog) {
            if (!dialog) return next();
            dialog->ClosedEvent += next;
        }));
        return;
    }
    auto settle = [this, next, waiting = VMainWaitingDialog::Wait()](bool ok, const Shared<UIRankData>& list,
                                                                     bool isForgotten) mutable {
        waiting.End();
        if (isForgotten) Send(GameEvents::TournamentSettlementTourNotExist::Create(false));
        if (isForgotten || !ok || !list) return next();
        SettleWithoutDialog(*list, next);
    };
    RequestTournamentRank(own(std::move(settle)), closedRecord().lastRankId);
}

void VTournamentLogic::SettleWithoutDialog(const UIRankData& list, const Callback<>& next) {
    const int rank = static_cast<int>(list.selfRank);
    const int score = static_cast<int>(list.GetRankScore(VUserData::Current()->GetUserId()));
    auto update = own([this] { UpdateTournamentData(); });
    if (VTournamentHelper::IsCommon())
        Send(GameEvents::TournamentComplete::Create(rank, score, {}, true, next, update));
    else
        Send(GameEvents::RaceTournamentAutoCollectReward::Create(rank, next, false, true, update));
}

void VTournamentLogic::On(GameEvents::TournamentSettlementTourNotExist& e) {
    if (e.isShowTips) GameUtils::Prompt("TID_CODE_RANK_WARNING");
    const int division = VTournamentHelper::IsTournamentDivision() ? *closedRecord().DivisionIndex : -1;
    reportReward(closedRecord().lastRankId, -1, closedRecord().score(), division);
    PayWithoutAPlace();
    closedRecord().ExpireClear();
    UpdateTournamentData();
}

// ---- a list with many players ----

void VTournamentLogic::On(GameEvents::TournamentComplete& e) {
    StartRoutine(SettleCommon(e.selfRank, e.selfScore, e.isLast, e.rewardPos, Answer::Make(e.closeBack),
                              Answer::Make(e.updateStateCallBack)));
}

// The gift comes when the player first looks at the list. If he never did, he gets it now.
static List<int> takeGiftForJoining(Row<VTableTournament::Entry> row) {
    if (!row || closedRecord().IsReceiveJoinRankReward || !VTableManager::GetChestByID(row->StartChest)) return {};
    closedRecord().IsReceiveJoinRankReward = true;
    return {row->StartChest};
}

static ChestRewardOptions placeReward(int rank, bool isLast, Vector3 from, int chestId) {
    const std::string when = isLast ? "TID_CODE_TOURNAMENT_OVERDUE_REWARD_" : "TID_CODE_TOURNAMENT_REWARD_";
    const std::string place = rank == 1 ? "1" : "2";
    auto chest = VTableManager::GetChestByID(chestId);
    return {.chestPosition = from,
            .chestIcon = chest ? chest->Animation : "",
            .slot = "common_rank",
            .title = GameUtils::Localization(when + "TITLE_" + place, rank),
            .desc = GameUtils::Localization(when + "DESC_" + place, rank),
            .rawTxt = true};
}

static Ref<VMainChangeNewAvatarDialog> showNewLooks(const ChestRewards::Items& rewards) {
    const auto avatars = GameUtils::ChestHasAvatar(rewards), frames = GameUtils::ChestHasFrame(rewards);
    if (avatars.empty() && frames.empty()) return nullptr;
    auto dialog = VUIManager::PushDialog<VMainChangeNewAvatarDialog>(avatars.empty() ? "Main_Change_New_Frame_Dialog"
                                                                                     : "Main_Change_New_Avatar_Dialog");
    dialog->Init(avatars.empty() ? frames : avatars);
    return dialog;
}

Routine VTournamentLogic::SettleCommon(int rank, int score, bool isLast, Vector3 rewardPos, Answer closed,
                                       Answer stateChanged) {
    if (!VTournamentHelper::IsSettlementNotCompleted()) co_return;
    constexpr double untilTheHomeIsSeen = 2, untilTheListIsSeen = 0.2;
    const std::string rankId = closedRecord().lastRankId;
    const int oldDivision = closedRecord().DivisionIndex;
    const auto divisions = VTournamentHelper::GetDivisionTourEntries(VTournamentHelper::GetTournamentTableEventId());
    const bool hasDivisions = VTournamentHelper::IsTournamentDivision();
    countAchievement(rank);

    auto row = VTournamentHelper::GetTournamentTableEntry();
    List<int> chests = takeGiftForJoining(row);
    const int ofPlace = row && rank >= 1 ? VTournamentHelper::GetChestByIndex(row, rank - 1) : -1;
    if (ofPlace >= 0) chests.insert(chests.begin(), ofPlace);
    const ChestRewards::Items won = VChestUtils::WithoutOwnedLooks(ChestRewards::Draw(chests));
    Ref<VGameDialogBase> rewards;
    if (!won.empty()) {
        Ref<VGameDialogBase> list = isLast ? nullptr : VUIManager::GetTop();
        rewards = VChestRewardDialog::PushOver(list, won, placeReward(rank, isLast, rewardPos, chests.front()));
    }
    const int inTurn = ofPlace >= 0 ? VTableEntryUtils::GetChestListByIndex(row, rank - 1).Count() : -1;
    closedRecord().CompletedSettlement(false, rank, inTurn);
    reportReward(rankId, rank, score, hasDivisions ? *closedRecord().DivisionIndex : -1);

    const Hold screen = ProtectScreen();
    if (rewards) {
        co_await Until([rewards] { return !rewards; });
        if (auto looks = showNewLooks(won)) co_await Until([looks] { return !looks; });
    }
    co_await Seconds(isLast && rewards ? untilTheHomeIsSeen : untilTheListIsSeen);
    screen.End();
    if (!isLast && ofPlace >= 0) co_await OfferToShare(rank);
    if (hasDivisions) co_await ShowDivisionChange(oldDivision, divisions);
    (*stateChanged)();
    (*closed)();
}

Routine VTournamentLogic::OfferToShare(int rank) {
    const std::string shareId = VTournamentHelper::GetShareId(rank);
    if (shareId.empty() || !VTournamentHelper::IsShareOtaResReady()) co_return;
    Send(GameEvents::ShareTournament::Create(shareId, rank));
    for (const char* name : {"Main_Share_Dialog", "Main_Share_Qudao_Dialog"})
        co_await Until([name] { return !VUIManager::FindDialogByName(name); });
}

Routine VTournamentLogic::ShowDivisionChange(int oldDivision, List<Row<VTableTournament::Entry>> divisions) {
    auto dialog = VUIManager::PushDialog<VMainTournamentDivisionChangeDialog>(
        "Main_Tournament_Division_Change_Dialog", {.bundleName = VTournamentHelper::GetTournamentBundlePath()});
    dialog->Init(oldDivision, divisions);
    co_await Until([dialog] { return !dialog; });
    Send<GameEvents::TournamentDivisionChangeDialogClose>();
}

// ---- a race ----

void VTournamentLogic::On(GameEvents::RaceTournamentAutoCollectReward& e) {
    StartRoutine(SettleRace(e.selfRank, e.isShare, e.isForceFlyReward, Answer::Make(e.closeCallBack),
                            Answer::Make(e.updateStateCallBack)));
}

static List<int> takeChestsOnTheWay(Row<VTableTournament::Entry> row) {
    List<int> chests;
    for (int i = 0; row && i < row->RewardCount; ++i) {
        if (!VTournamentHelper::IsProcChestCanClaim(i)) continue;
        chests.push_back(row->GetRewardByIndex(i));
        closedRecord().ReceiveProcReward(i);
    }
    return chests;
}

// What is his whatever his place, which nobody can tell: it is too long ago, or he was offline for all of it.
void VTournamentLogic::PayWithoutAPlace() {
    auto row = VTournamentHelper::GetTournamentTableEntry();
    PayUnasked(takeChestsOnTheWay(row), "tournament_race");
    if (VTournamentHelper::IsCommon() && !closedRecord().isFirstRequest)
        PayUnasked(takeGiftForJoining(row), "common_rank");
}

Routine VTournamentLogic::SettleRace(int rank, bool isShared, bool isFlownAtOnce, Answer closed, Answer stateChanged) {
    if (!VGameRuntime::HasLoggedIn() || !VTournamentHelper::IsSettlementNotCompleted()) co_return;
    reportReward(closedRecord().lastRankId, rank, closedRecord().score(), -1);
    countAchievement(rank);
    auto row = VTournamentHelper::GetTournamentTableEntry();
    List<int> chests = takeChestsOnTheWay(row);
    const int ofPlace = row && rank >= 1 ? VTournamentHelper::GetChestByIndex(row, rank - 1) : -1;
    if (ofPlace >= 0) chests.push_back(ofPlace);
    Ref<VGameDialogBase> rewards;
    if (!chests.empty()) {
        auto best = VTableManager::GetChestByID(ofPlace);
        Ref<VGameDialogBase> race = isFlownAtOnce ? nullptr : VUIManager::GetTop();
        rewards = VChestRewardDialog::PushOver(race, ChestRewards::Draw(chests),
                                               {.chestIcon = best ? best->Animation : "",
                                                .slot = "tournament_race",
                                                .title = "TID_UI_RACE_DESC_1_FINISH"});
    }
    closedRecord().CompletedSettlement(false);
    Send(BiEvents::VGB_SendTournamentRaceBi::Create("reward", std::to_string(closedRecord().CloseEventUniqueId()), rank,
                                                    closedRecord().score(), VTournamentHelper::TournamentTarget(),
                                                    closedRecord().LastTableEventId, 0));
    if (!rewards) co_return;
    Send(GameEvents::ClaimTournamentReward::Create(chests));
    constexpr double untilItIsSeen = 2;
    co_await Until([rewards] { return !rewards; });
    if (isShared && ofPlace >= 0 && VTournamentHelper::IsShareOtaResReady()) {
        co_await Seconds(untilItIsSeen);
        Send(GameEvents::ShareNormal::Create(row->GetShareIdByIndex(0)));
    }
    (*stateChanged)();
    (*closed)();
}

// ---- the final list ----

void VTournamentLogic::UpdateEndShow() {
    if (!VTournamentHelper::IsEndShowRank()) return;
    _endShow.Stop();
    if (EventNow::Of(VTournamentHelper::ActivityTag).IsAnnounced()) return EndClearShow();
    _endShow = Repeat(1, [this] {
        auto row = VTournamentHelper::GetTournamentTableEntry();
        const int seconds = PhoneTime::Now() - closedRecord().EndShowStartTime;
        if (!row || seconds < row->ListDisplayTime * VTimeUtils::One_Hour_Second) return false;
        EndClearShow();
        return true;
    });
}

void VTournamentLogic::EndClearShow() {
    closedRecord().ClearShow();
    Send<GameEvents::TournamentRefreshEndShowRank>();
}
