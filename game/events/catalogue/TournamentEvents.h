#pragma once
#include "game/events/VGameEvent.h"
#include "game/tournament/TournamentTypes.h"

class UIRankData;
class VTournamentRankItem;
namespace VJson {
class OnlineLevelInfos;
}

namespace VEliteTourEvent {
EVENT(AddRankScore) {
    int AddScore{};
    std::string UUID;  // of the play
    CREATE(AddScore, UUID);
};
EVENT(LevelInfosGetDebug) {
    Shared<VJson::OnlineLevelInfos> levelInfos;
    CREATE(levelInfos);
};
EVENT(LevelInfosGot) {
    JsonValue gameConfig;
    CREATE(gameConfig);
};
EVENT(OnRankScoreUpdate){};
EVENT(RequestRankList) {
    std::string RankSubId;
    ::Callback<bool, Shared<UIRankData>> Callback;
    CREATE(Callback, RankSubId);
    UNHEARD(Callback(false, nullptr));
};
EVENT(SelfRankChanged){};
EVENT(SettlementCompleted){};
EVENT(ShowEliteRankDialog) {
    Callback<Callback<>> callback;  // when the player is done; call what it gets to close the dialog
    CREATE(callback);
    UNHEARD(callback({}));
};
EVENT(TryToReceiveRankAward){};
}  // namespace VEliteTourEvent

namespace GameEvents {
EVENT(AddTournamentScore) {
    bool isTournamentOpend{};
    int addScore{}, useBoosterCount{};
    CREATE(isTournamentOpend, addScore, useBoosterCount);
};
EVENT(AddTournamentScoreDisplay) {
    int score{};
    CREATE(score);
};
// The chests that opened by themselves.
EVENT(ClaimTournamentReward) {
    List<int> chestIds;
    CREATE(chestIds);
};
EVENT(CloseTournamentRankDialog) {
    bool isLastRank{}, isUpdateState{};
    std::string tourType;
    CREATE(isLastRank, tourType, isUpdateState);
};
EVENT(DebugUpdateTournamentState){};
// Gives the prize of a race, if one is due.
EVENT(RaceTournamentAutoCollectReward) {
    int selfRank{};
    Callback<> closeCallBack;
    bool isShare{}, isForceFlyReward{};
    Callback<> updateStateCallBack;
    MAKER Create(int selfRank, Callback<> closeCallBack, bool isShare = true, bool isForceFlyReward = false,
                 Callback<> updateStateCallBack = {}) {
        return FILL(selfRank, closeCallBack, isShare, isForceFlyReward, updateStateCallBack);
    }
    UNHEARD(closeCallBack(); updateStateCallBack());
};
EVENT(RequestTournamentRank) {
    Ref<Component> owner;
    Callback<Shared<UIRankData>, bool> callback;  // the list, and whether the server has forgotten the tournament
    std::string lastRankId;                       // of a tournament that is over; empty for this one
    CREATE(owner, lastRankId, callback);
    UNHEARD(callback(nullptr, false));
};
EVENT(ShowRank) {
    RankType type{};
    Callback<bool, RankType, Shared<UIRankData>> callback;
    CREATE(type, callback);
    UNHEARD(callback(false, type, nullptr));
};
EVENT(TournamentClickRankReward) {
    Ref<VTournamentRankItem> item;
    CREATE(item);
};
// Gives the prize of a tournament and ends the tournament.
EVENT(TournamentComplete) {
    int selfRank{}, selfScore{};
    bool isLast{};
    Vector3 rewardPos;
    Callback<> closeBack, updateStateCallBack;
    MAKER Create(int selfRank, int selfScore, Vector3 rewardPos, bool isLast = false, Callback<> closeBack = {},
                 Callback<> updateStateCallBack = {}) {
        return FILL(selfRank, selfScore, rewardPos, isLast, closeBack, updateStateCallBack);
    }
    UNHEARD(closeBack(); updateStateCallBack());
};
EVENT(TournamentDivisionChangeDialogClose){};
// Which tournament the player's division plays.
EVENT(TournamentGetDivisionTourId) {
    Row<VTableEvent::Entry> eventEntry;
    Callback<int> callBack;
    CREATE(eventEntry, callBack);
    UNHEARD(callBack(0));
};
// The score of the last level flies in; the queue of dialogs waits between the two calls. Neither sent nor heard yet.
EVENT(TournamentLevelSettlementAddScoreAnim) {
    int score{};
    Callback<> retainAction, releaseAction;
    CREATE(score, retainAction, releaseAction);
};
EVENT(TournamentProcessRewardClaimed){};
EVENT(TournamentRefreshEndShowRank){};
EVENT(TournamentSettlementCompleted){};
// The server has forgotten the tournament whose prize is due.
EVENT(TournamentSettlementTourNotExist) {
    bool isShowTips{};
    CREATE(isShowTips);
};
EVENT(TournamentUpdateRank){};
EVENT(TournamentUpdateState) {
    VTournamentState tournamentState{};
    CREATE(tournamentState);
};
EVENT(UpdateChallengeRank){};
EVENT(UpdateTournamentRank){};  // Nobody sends this: the logic sends the points when they change.
}  // namespace GameEvents
