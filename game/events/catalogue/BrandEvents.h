/*
 * Declares the messages through which clubs, their treasure activity and their tournament talk to
 * the rest of the game. The fields of an event carry its data, and CREATE lists the arguments for
 * building it, in an order that can differ from that of the fields. An event that wants a direct
 * answer carries a callback, and UNHEARD holds the answer it gets when nobody listens. Some
 * requests have a separate result event, which can reach listeners other than the one who asked.
 * The namespaces keep events of equal name apart.
 */
#pragma once
#include "game/brand/BrandTypes.h"
#include "game/events/VGameEvent.h"
#include "game/network/NetworkTypes.h"

namespace VJson {
// Names are enough here, since the events hold these classes only through Shared. Code that reads
// a field of one must include its definition.
class VBrandActivityRankInfo;
class VBrandChatInfo;
class VBrandCreatResult;
class VBrandCreateSupportStatus;
class VBrandInfoSimple;
class VBrandJoinResult;
class VBrandQuickJoinResult;
class VBrandRankListData;
class VBrandUserRankData;
class VGetBrandResult;
}  // namespace VJson

namespace BrandEvents {
// Is a chest being opened? Then nothing else may open one. Nobody asks or tells it: a club has no row of chests yet.
EVENT(BrandChestIsOpen) {
    Callback<bool> callBack;
    CREATE(callBack);
    // Without a listener the asker still gets an answer, and false means that no chest is in the
    // way.
    UNHEARD(callBack(false));
};
EVENT(BrandChestSetOpen){};
EVENT(BrandKickedOut){};
EVENT(BrandRefreshActiveUsers){};
EVENT(BrandRefreshUnreadMsg){};
EVENT(BrandResourceLoaded){};
EVENT(BrandSendEnergy) {
    int Count{};
    CREATE(Count);
};
EVENT(BrandSendMsgDone){};  // the server has it
EVENT(BrandSendMsgGot){};   // the server has answered, whatever it says
EVENT(BrandSetMsgInvisible) {
    Shared<VJson::VBrandChatInfo> chatInfo;
    CREATE(chatInfo);
};
// The player finds the message improper.
EVENT(BrandSetShielded) {
    Shared<VJson::VBrandChatInfo> chatInfo;
    CREATE(chatInfo);
};
EVENT(BrandStateUpdate){};
EVENT(BrandTakeFirstJoinGift){};
EVENT(ChatListGot) {
    bool force{};  // also without new messages
    CREATE(force);
};
EVENT(CheckBrand){};
EVENT(CollectBattlePassGem) {
    int itemId{}, itemCount{};
    CREATE(itemId, itemCount);
};
EVENT(CollectFirstReward) {
    Dict<int, int> reward;  // item to count
    CREATE(reward);
};
EVENT(CreateBrand) {
    std::string Name, Desc;
    int CanJoin{}, RequireLevel{}, Logo{};
    // Logo comes before CanJoin and RequireLevel here, though it is declared after them. All three
    // are ints, so a swapped pair compiles unnoticed.
    CREATE(Name, Desc, Logo, CanJoin, RequireLevel);
};
EVENT(GetBrandInfo) {
    bool NeedShowWaiting{};
    std::string GuildId;  // empty for the player's own
    bool IsSelfBrand{};
    Callback<Shared<VJson::VGetBrandResult>> ResultCallback;
    // The two flags stand in the opposite order to their fields. Both are bool, so the compiler
    // does not catch a swap.
    CREATE(GuildId, IsSelfBrand, NeedShowWaiting, ResultCallback);
    // Shorter form for callers without a club id. It hands its arguments on in the same order:
    // Create(true, false, callback) sets IsSelfBrand to true and NeedShowWaiting to false.
    MAKER Create(bool isSelfBrand, bool needShowWaiting, Callback<Shared<VJson::VGetBrandResult>> callback) {
        return Create("", isSelfBrand, needShowWaiting, std::move(callback));
    }
    // The callback has no success flag, so a null result is the only sign of failure and must be
    // checked before use.
    UNHEARD(ResultCallback(nullptr));
};
EVENT(GetChatList) {
    int64_t seqId{};
    CREATE(seqId);
};
EVENT(GetRecommendBrandInfo){};
EVENT(GetSupportInfo){};
// Members ask each other for energy.
EVENT(HelpStateUpdate) {
    Shared<VJson::VBrandCreateSupportStatus> Status;
    CREATE(Status);
};
EVENT(HelpSupport) {
    Shared<VJson::VBrandChatInfo> chatInfo;
    CREATE(chatInfo);
};
EVENT(JoinBrand) {
    Shared<VJson::VBrandInfoSimple> BrandInfo;
    std::string reasion;
    CREATE(BrandInfo, reasion);
};
// The field has the same name as the Callback template, so its type needs the leading "::".
// Without it the name would change its meaning within the struct, which C++ does not allow.
EVENT(LoadBrandResAndDo) {
    ::Callback<bool> Callback;
    CREATE(Callback);
    UNHEARD(Callback(false));
};
EVENT(OnCreateBrandResult) {
    Shared<VJson::VBrandCreatResult> Result;
    CREATE(Result);
};
EVENT(OnGetBrandInfoResult) {
    Shared<VJson::VGetBrandResult> Result;
    CREATE(Result);
};
EVENT(OnGetRecommendBrandResult) {
    List<Shared<VJson::VBrandInfoSimple>> BrandList;
    CREATE(BrandList);
};
EVENT(OnJoinBrandResult) {
    Shared<VJson::VBrandJoinResult> Result;
    CREATE(Result);
};
// The player leaves his club, or removes this member.
EVENT(OnQuitBrand) {
    std::string userId;
    CREATE(userId);
};
EVENT(OnSearchBrandResult) {
    List<Shared<VJson::VBrandInfoSimple>> BrandList;
    CREATE(BrandList);
};
EVENT(QuickJoinBrand){};
EVENT(QuickJoinBrandResult) {
    Shared<VJson::VBrandQuickJoinResult> Result;
    CREATE(Result);
};
// OnQuitBrand serves both leaving and removing, so userId is what tells the player's own departure
// from that of another member.
EVENT(QuitBrandResult) {
    ServerErrCode res{};
    std::string userId;
    bool forced{};  // somebody else decided it
    CREATE(res, userId, forced);
};
EVENT(RequestHelp){};
EVENT(SearchBrandInfo) {
    std::string Keyword;
    CREATE(Keyword);
};
// Members may claim a part of what the player bought.
EVENT(SendBattlePassGiftChatMsg) {
    int battlePassId{}, maxAwardTimes{};
    int64_t expireTime{};
    std::string iapTransId;
    CREATE(battlePassId, maxAwardTimes, expireTime, iapTransId);
};
EVENT(SendChatMsg) {
    std::string msg;
    CREATE(msg);
};
EVENT(SetChatBattlePassMaxClaimedNum) {
    int64_t seqId{};
    std::string createUserId;
    CREATE(seqId, createUserId);
};
// Opens the player's club. Who has none comes to the tabs where he finds one.
EVENT(TryOpenBrandDialog) {
    static constexpr int FindTab = 1;  // between the rankings and founding one
    int TabIndex{};
    // The default applies only here: Open() gives tab 1, while the bare field starts at 0. FILL
    // takes the parameter that hides the field of the same name.
    MAKER Open(int TabIndex = FindTab) { return FILL(TabIndex); }
};
EVENT(TryOpenBrandPreviewDialog){};
EVENT(UpdateBrand) {
    std::string guildId;
    int logoId{};
    std::string name, desc;
    int canJoin{}, requestLevel{};
    Callback<bool> callback;
    // The logo comes second here but third in CreateBrand, so arguments cannot be copied from one
    // to the other.
    CREATE(guildId, logoId, name, desc, canJoin, requestLevel, callback);
    UNHEARD(callback(false));
};
// Carries neither the club's id, nor its name, nor a success flag.
EVENT(UpdateBrandResult) {
    int logoId{};
    std::string desc;
    int canJoin{}, requestLevel{};
    CREATE(logoId, desc, canJoin, requestLevel);
};
}  // namespace BrandEvents

namespace BrandTreasureEvent {
EVENT(AddBrandTreasureScore) {
    int addScore{};
    CREATE(addScore);
};
EVENT(ClaimChestReward) {
    List<int> chestIdList;
    CREATE(chestIdList);
};
EVENT(GetGuildActivityGetRankInfo) {
    Callback<Shared<VJson::VBrandActivityRankInfo>> callBack;
    CREATE(callBack);
    UNHEARD(callBack(nullptr));
};
// The answer is a bare bool, unlike the rank request above, which hands over the data itself.
EVENT(GetGuildActivityGetUserInfo) {
    Callback<bool> callBack;
    CREATE(callBack);
    UNHEARD(callBack(false));
};
EVENT(OnClickBrandTreasureBtn){};
EVENT(OpenBrandChestDetailDialog){};
EVENT(OpenBrandChestRewardDialog){};
// Neither sent nor heard yet.
EVENT(PlayAddTreasureScoreAnimation) {
    int addScore{};
    CREATE(addScore);
};
EVENT(SettlementCompleted) {
    Dict<int, int> rewardDic;  // item to count
    Callback<> nextAction;
    CREATE(rewardDic, nextAction);
    // The next action runs even if nobody shows the rewards; otherwise whatever waits for it would
    // stop here.
    UNHEARD(nextAction());
};
}  // namespace BrandTreasureEvent

namespace VBrandTourEvent {
EVENT(AddBrandTourScore) {
    int Score{};
    std::string Uid;  // of the play
    bool isDebug{};
    CREATE(Score, Uid, isDebug);
};
// Neither sent nor heard yet.
EVENT(BrandTourClickReward) {
    int rank{};
    Vector3 worldPos;
    CREATE(rank, worldPos);
};
EVENT(ClaimBrandTournamentReward) {
    BrandTournamentType type{};
    int rank{};
    bool haveReward{};
    CREATE(type, rank, haveReward);
};
EVENT(ClaimPkReward) {
    int ChestId{};
    std::string RankSubId;
    bool Display{};
    CREATE(ChestId, RankSubId, Display);
};
EVENT(ClaimSettlement) {
    Shared<VJson::VBrandRankListData> RankListData;
    Shared<VJson::VBrandUserRankData> RankUserData;
    CREATE(RankListData, RankUserData);
};
EVENT(DebugBrandTournament){};
EVENT(NotifyPkDialogClose){};
EVENT(NotifySelfBrandRank){};
EVENT(OnClickBrandTournamentBtn){};
EVENT(OpenBrandTourBeginDialog){};
EVENT(OpenBrandTournamentEndDialog){};
EVENT(OpenBrandTournamentMainDialog){};
EVENT(OpenPkHelpDialog){};
// A chest was claimed. Nobody hears this yet: it is for a dialog that shows all of them when it closes.
EVENT(RecordPkReward) {
    int ChestId{};
    CREATE(ChestId);
};
EVENT(RequestBrandSettlementData) {
    ::Callback<bool, Shared<VJson::VBrandRankListData>, Shared<VJson::VBrandUserRankData>> Callback;
    CREATE(Callback);
    // False comes with two null pointers, so the flag must be checked before either is read.
    UNHEARD(Callback(false, nullptr, nullptr));
};
EVENT(RequestBrandTournamentRank) {
    Callback<bool, Shared<VJson::VBrandRankListData>> callback;
    CREATE(callback);
    UNHEARD(callback(false, nullptr));
};
EVENT(RequestBrandUserRank) {
    Callback<bool, Shared<VJson::VBrandUserRankData>> callback;
    CREATE(callback);
    UNHEARD(callback(false, nullptr));
};
EVENT(RequestHistoryBrandTournamentRank) {
    std::string rankId, rankPreid;
    Callback<bool, Shared<VJson::VBrandRankListData>> callback;
    // Both ids are strings, so only their order tells them apart.
    CREATE(rankId, rankPreid, callback);
    UNHEARD(callback(false, nullptr));
};
EVENT(RequestHistoryBrandUserRank) {
    std::string rankId, rankPreid;
    Callback<bool, Shared<VJson::VBrandUserRankData>> callback;
    CREATE(rankId, rankPreid, callback);
    UNHEARD(callback(false, nullptr));
};
// A different type from the event of this name in BrandTreasureEvent: it brings no rewards and no
// next action.
EVENT(SettlementCompleted){};
EVENT(UpdateBrandTourScore) {
    ::Callback<bool> Callback;
    CREATE(Callback);
    UNHEARD(Callback(false));
};
}  // namespace VBrandTourEvent

namespace GameEvents {
// Unlike the tournament's own rank requests, this callback has no flag: null alone says that there
// is no list. The rank type is passed before the callback, though declared after it.
EVENT(RequestBrandRank) {
    std::string rankId;
    Callback<Shared<VJson::VBrandRankListData>> callback;
    BrandRankType ranType{};
    CREATE(rankId, ranType, callback);
    UNHEARD(callback(nullptr));
};
}  // namespace GameEvents
