#include "game/social/invitations/VInviteNewerHelper.h"

#include "engine/data/Json.h"
#include "game/activities/VActivityHelper.h"
#include "game/activities/chests/ChestRewards.h"
#include "game/network/UserBrief.h"
#include "game/network/VGameNetwork.h"
#include "game/platform/VPlatformUtils.h"
#include "game/playerdata/VUserData.h"
#include "game/runtime/GameUtils/Data.h"
#include "game/runtime/GameUtils/Text.h"
#include "game/runtime/VGameRuntime.h"
#include "game/social/friends/FriendRequests.h"
#include "game/social/friends/VFriendHelper.h"
#include "game/social/invitations/VInviteNewerData.h"
#include "game/social/invitations/VInviteNewerLogic.h"
#include "game/tables/queries/Search.h"
#include "game/ui/VUIManager.h"

using Helper = VInviteNewerHelper;

static VInviteNewerData& record() { return *VUserData::Current()->InviteNewerData; }

Ptr<VInviteNewerData> Helper::InviteNewerData() { return VUserData::Current()->InviteNewerData.get(); }

Row<VTableInviteReward::Entry> Helper::CurrentInviteEntry() {
    return VTableManager::GetInviteRewardByID(GameUtils::TryToConvertStringToInt(record().InviteId()));
}

bool Helper::IsOpen() { return record().IsOpen(); }

int Helper::InvitePlayMode() {
    auto row = CurrentInviteEntry();
    return row ? row->ActivityType : 0;
}

// ---- who the player is in it ----

Helper::PlayerType Helper::GetPlayerType() {
    if (record().QuestData.TimeDontEnough()) return PlayerType::INVITE;
    if (record().IsBeginner()) return PlayerType::NEWER_PLAYER;
    return record().CanReturnPlayer() ? PlayerType::RETURN_PLAYER : PlayerType::INVITE;
}

bool Helper::CanBind() { return !record().InviteCodeInput && (!record().IsVeteran() || record().CanReturnPlayer()); }

int Helper::GetInviteTaskPlayerType(PlayerType type) {
    auto row = CurrentInviteEntry();
    if (!row) return 0;
    if (type == PlayerType::INVITE) return row->InviterTask;
    return type == PlayerType::NEWER_PLAYER ? row->NewPlayerTask : row->BackPlayerTask;
}

bool Helper::IsInvitersTask(Task task) { return task->PlayerType == static_cast<int>(PlayerType::INVITE); }

bool Helper::IsOwnTask(Task task) {
    return IsInvitersTask(task) || (CanShowQuest(task) && task->PlayerType == GetInviteTaskPlayerType(GetPlayerType()));
}

bool Helper::CanShowQuest(Task task) {
    return task->PlayerType != static_cast<int>(PlayerType::NEWER_PLAYER) || !DontShowNewerOrReturnQuest();
}

bool Helper::DontShowNewerOrReturnQuest() {
    const PlayerType type = GetPlayerType();
    return type == PlayerType::INVITE || GetEndCountdown(type) < 1;
}

bool Helper::HasOwnPage() {
    if (GetPlayerType() == PlayerType::INVITE) return false;
    auto isDue = [](Task task) { return !IsInvitersTask(task) && record().QuestData.CanClaimReward(task); };
    return !DontShowNewerOrReturnQuest() || First(VTableManager::GetInviteTask().entries, isDue);
}

List<Helper::Task> Helper::GetPlayerTypeTasks(PlayerType type) {
    const int group = GetInviteTaskPlayerType(type);
    return SortedBy(&VTableInviteTask::Entry::Order, Where(VTableManager::GetInviteTask().entries, [group](auto task) {
        return task->PlayerType == group && task->TaskType != "bind";
    }));
}

int Helper::GetEndCountdown(PlayerType type) {
    if (type == PlayerType::INVITE) return VActivityHelper::GetActivityIdEndCountdown(record().EventId());
    return record().QuestData.ActivityEndTime() - ServerTime::Now();
}

std::string Helper::TimeLeft(PlayerType type) {
    const int seconds = GetEndCountdown(type);
    return seconds > 0 ? GameUtils::DurationToHMSOrDayUnified(seconds)
                       : GameUtils::Localization("TID_CODE_INVITE_TASK_FINISHED");
}

// ---- chests for the score ----

bool Helper::IsInviteRewradCanClaimForIndex(int index) {
    auto row = CurrentInviteEntry();
    return row && row->ActivityType == ScoreMode && !record().IsProcRewardClaimd(index) &&
           record().InvitedScores >= row->GetRewardPointNumByIndex(index);
}

List<int> Helper::ClaimableScoreRewards() {
    List<int> indexes;
    for (int i = 0; i < ScoreRewards; ++i)
        if (IsInviteRewradCanClaimForIndex(i)) indexes.push_back(i);
    return indexes;
}

bool Helper::HasAnyReward() { return HasNewReward() || (IsTaskMode() && record().QuestData.HasReward()); }

// ---- screens, analytics, friends ----

Ref<VGameDialogBase> Helper::ShowInviteNewerDialog(const std::string& from) {
    auto row = CurrentInviteEntry();
    if (!row) return nullptr;
    auto dialog = VUIManager::PushDialogIfNotExist<VGameDialogBase>(row->OpenDialog);
    if (!dialog) return nullptr;
    Send(BiEvents::VGB_ShowCode::Create(from, "show"));
    record().Poped = true;
    return dialog;
}

void Helper::CopyCode() {
    VPlatformUtils::Instance().SetClipboard(record().InviteNewerCode);
    GameUtils::Prompt("TID_CODE_ INVITATION CODE COPIED");
    Send(BiEvents::VGB_ShowCode::Create("", "copy"));
}

void Helper::SendBoundCode() {
    // The first chest has no name: its index, 0, is also kept for who has taken none.
    static const List<std::string> stalls{"", "first stalls", "second stalls", "third stalls", "fourth stalls"};
    if (!IsOpen() || InvitePlayMode() != ScoreMode) return;
    const int last = record().LastClaimedRewardIndex();
    Send(BiEvents::VGB_BoundCode::Create(record().InviteNewerCode, record().InvitedUserIds->Count(),
                                         stalls.Has(last) ? stalls[last] : ""));
}

void Helper::SendFriendApply(const std::string& uid) {
    if (!uid.empty() && !VFriendHelper::IsSentToday(VFriendNotifyType::FRIEND_APPLY, uid))
        FriendRequests::Apply(uid, "invite");
}

// ---- what the server knows ----

void Helper::LoadInviteInfo(Callback<> loaded) {
    VGameNetwork::LoadInviteInfo(record().InviteId(), loose([loaded](bool ok) {
        if (!ok) return;
        if (record().InvitedUserIds->empty()) return loaded();
        if (IsTaskMode())
            SyncNewInvitedPlayerQuest(loaded);
        else
            SyncInvitedScores(loaded);
    }));
}

static void readInvited(const List<std::string>& fields, Callback<VGameNetwork::Briefs> read) {
    auto answered = [read](bool ok, const VGameNetwork::Briefs& briefs) {
        if (ok)
            read(briefs);
        else
            Log::Info("The invited players are not known now");
    };
    VGameNetwork::GetUserBriefs(IdType::USERID, record().InvitedUserIds, fields, loose(answered));
}

static bool isTrue(const VJson::UserBrief& brief, const char* field) {
    return Lower(TextOf(*brief.Data, field)) == "true";
}

void Helper::SyncInvitedScores(Callback<> loaded) {
    static constexpr const char *finishRoom = "_inviteNewerData._finishRoom",
                                *returned = "_inviteNewerData._returnPlayer",
                                *returnLogin = "_inviteNewerData._returnLogin";
    readInvited({finishRoom, returned, returnLogin}, loose([loaded](const VGameNetwork::Briefs& briefs) {
        auto row = CurrentInviteEntry();
        if (!row) return;
        int newcomers = 0, returners = 0, rooms = 0, logins = 0;
        for (auto& [uid, brief] : briefs) {
            const bool hasReturned = isTrue(brief, returned);
            const bool hasComeAgain = hasReturned && isTrue(brief, returnLogin);
            (hasReturned ? returners : newcomers) +=
                hasReturned ? row->GetTaskOldPointByIndex(0) : row->GetTaskNewPointByIndex(0);
            if (hasComeAgain)
                logins += row->GetTaskOldPointByIndex(1);
            else if (isTrue(brief, finishRoom))
                rooms += row->GetTaskNewPointByIndex(1);
        }
        struct Report {
            int sum;
            Tracked<int>& told;
            const char* word;
        };
        for (const Report& report : {Report{newcomers, record().BiInviteNewerScore, "invite"},
                                     {returners, record().BiInviteReturnScore, "invite_old"},
                                     {rooms, record().BiFriDecorationScore, "room_completed"},
                                     {logins, record().BiFriLoginScore, "login2_old"}}) {
            if (report.sum <= report.told) continue;
            Send(BiEvents::VGB_InivteNewerPoint::Create(report.sum - report.told, report.word, record().InviteId()));
            report.told = report.sum;
        }
        record().InvitedScores = newcomers + returners + rooms + logins;
        Send<GameEvents::UpdateInivtedCount>();
        loaded();
    }));
}

void Helper::SyncNewInvitedPlayerQuest(Callback<> loaded) {
    static constexpr const char *quests = "_inviteNewerData._questData._finishDailyQuestTimes",
                                *purchases = "_inviteNewerData._questData._purchaseTimes";
    readInvited({quests, purchases}, loose([loaded](const VGameNetwork::Briefs& briefs) {
        struct Count {
            const char *field, *taskType;
            Tracked<int>& known;
        };
        VInviteNewerQuestData& own = record().QuestData;
        for (const Count& count : {Count{quests, "invite_task", own.InviteFinishDailyQuestTotalTimes},
                                   {purchases, "invite_pay", own.InvitePurchaseTimes}}) {
            int sum = 0;
            for (auto& [uid, brief] : briefs) sum += std::max(0, static_cast<int>(IntOf(*brief.Data, count.field)));
            if (sum <= count.known) continue;
            Send(GameEvents::AddNewInviteTaskProgress::Create(count.taskType, sum - count.known));
            count.known = sum;
        }
        Send<GameEvents::UpdateNewInviteReward>();
        loaded();
    }));
}

// ---- paying ----

// The first codes are about the login, or ask for another try.
bool Helper::IsFinal(ServerErrCode answer) { return answer > ServerErrCode::TryAgain; }

void Helper::Ask(const Claim& claim, Callback<ServerErrCode> answered) {
    if (claim.chests.empty() || std::exchange(_isClaiming, true)) return answered(ServerErrCode::None);
    const bool wasAskedFor = record().HasAskedFor(claim.chests);
    record().NoteAsked(claim.chests);
    auto pay = loose([claim, answered, wasAskedFor](ServerErrCode code) {
        _isClaiming = false;
        if (code == ServerErrCode::RewardedInviteAlreadyRewarded && wasAskedFor) code = ServerErrCode::OK;
        if (IsFinal(code)) record().ForgetAsked(claim.chests);
        if (code == ServerErrCode::OK) Pay(claim);
        answered(code);
    });
    auto ask = IsTaskMode() ? &VGameNetwork::RecordInviteReward : &VGameNetwork::GetInviteReward;
    ask(record().InviteId(), claim.chests, pay);
}

void Helper::AskForScoreRewards(const List<int>& indexes, Callback<ServerErrCode> answered) {
    auto row = CurrentInviteEntry();
    List<int> chests;
    for (int index : indexes) chests.push_back(row->GetRewardByIndex(index));
    auto mark = loose([indexes] {
        for (int index : indexes) record().ReceiveProcReward(index);
        Send<GameEvents::UpdateInivtedCount>();
    });
    Ask({chests, mark, "TID_CODE_YOU_GET_INVITE_FRIENDS_REWARD"}, answered);
}

void Helper::Pay(const Claim& claim) {
    ChestRewards::Items all;
    List<ChestRewards::Items> each;
    for (int chest : claim.chests) {
        each.push_back(ChestRewards::Draw({chest}));
        all.insert(all.end(), each.back().begin(), each.back().end());
    }
    VGameRuntime::GetLogic<VInviteNewerLogic>()->Give(all, claim.description, claim.seen);
    claim.mark();
    for (int i = 0; i < each.Count(); ++i) ChestRewards::Report("invite", claim.chests[i], each[i]);
}
