// What the invitations ask of their record and of the server. A period is played for a score, or for tasks.
#pragma once
#include "game/playerdata/AnotherPlayer.h"
#include "game/social/SocialTypes.h"
#include "game/tables/defs/VTableInviteReward.h"
#include "game/tables/defs/VTableInviteTask.h"

class VGameDialogBase;
class VInviteNewerData;

class VInviteNewerHelper {
public:
    using Task = Row<VTableInviteTask::Entry>;
    static constexpr const char* activityTag = "invite_newer";
    static constexpr const char* slot = "invite_newer";  // of all that it grants
    static constexpr int ScoreMode = 1, TaskMode = 2;
    static constexpr int ScoreRewards = 5;

    static Ptr<VInviteNewerData> InviteNewerData();
    static Row<VTableInviteReward::Entry> CurrentInviteEntry();  // none while there was no period
    static bool IsOpen();
    static int InvitePlayMode();
    static bool IsTaskMode() { return InvitePlayMode() == TaskMode; }

    // ---- who the player is in it ----
    enum class PlayerType { INVITE = 1, NEWER_PLAYER, RETURN_PLAYER };  // as in the table invite_task
    static PlayerType GetPlayerType();
    static bool CanBind();  // he may still enter the code of who has invited him
    static int GetInviteTaskPlayerType(PlayerType type);
    static bool IsInvitersTask(Task task);
    static bool IsOwnTask(Task task);
    // False for a newcomer's tasks when his days are over. Those of who has come back count until the period ends.
    static bool CanShowQuest(Task task);
    static bool DontShowNewerOrReturnQuest();
    static bool HasOwnPage();  // while he may do his tasks, and as long as one that he has done is not paid
    static List<Task> GetPlayerTypeTasks(PlayerType type);  // in the order in which they are shown
    static int GetEndCountdown(PlayerType type);
    static std::string TimeLeft(PlayerType type);  // as players read it

    // ---- chests for the score ----
    static bool IsInviteRewradCanClaimForIndex(int index);
    static List<int> ClaimableScoreRewards();  // their indexes
    static bool HasNewReward() { return !ClaimableScoreRewards().empty(); }
    static bool HasAnyReward();  // of either mode

    static Ref<VGameDialogBase> ShowInviteNewerDialog(const std::string& from = "popup");
    static void CopyCode();
    static void SendBoundCode();
    static void SendFriendApply(const std::string& uid);

    // ---- the server ----
    static void LoadInviteInfo(Callback<> loaded = {});  // his code, and what those whom he has invited have reached
    // Asks for chests and pays them when the server agrees: once, whatever becomes of the screen. `mark` notes that in
    // the record. One claim at a time: another one is refused.
    struct Claim {
        List<int> chests;
        Callback<> mark;
        const char* description;  // a text id
        Callback<> seen = {};     // the player has closed the dialog that shows the reward
    };
    static void Ask(const Claim& claim, Callback<ServerErrCode> answered = {});  // None: the server has not said
    static void AskForScoreRewards(const List<int>& indexes, Callback<ServerErrCode> answered = {});
    static bool IsFinal(ServerErrCode answer);  // paid, or refused for good
    static bool IsClaiming() { return _isClaiming; }

private:
    static void SyncInvitedScores(Callback<> loaded);
    static void SyncNewInvitedPlayerQuest(Callback<> loaded);
    static void Pay(const Claim& claim);
    static inline PerPlayer<bool> _isClaiming = false;
};
