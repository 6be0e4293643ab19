// What client and server tell each other about brands, which the server calls guilds.
#pragma once
#include "engine/data/Record.h"
#include "game/network/ErrCode.h"

namespace VJson {
// A look is stored as text in either of two forms. Ask for the id first: a result of 0 means that
// the text has to be loaded as an address, so 0 cannot serve as a picture's id.
int LookId(const std::string& avatar);  // of a picture or a frame; 0 when it is an address
std::string PlayersAvatar();            // as others get it: the id of his picture, or its address

// ---- brands and their members ----
struct VExtraMemberInfo : JsonDataBase<VExtraMemberInfo> {
    SAVED(bool, is_bought_credit) = false;
    // -1 stands here until an id is set. Write it together with elite_score: a new score beside an
    // old id would count for the wrong tournament.
    SAVED(int, elite_unique_id) = -1;  // of the elite tournament that the score belongs to
    SAVED(int, elite_score) = 0;
};
struct VCommonExtra : JsonDataBase<VCommonExtra> {
    SAVED(int64_t, last_period_tour_rank) = 0;
};
struct VBrandMemberInfoSimple : JsonDataBase<VBrandMemberInfoSimple> {  // as his messages show him
    // These texts may be missing in a message. The methods below turn a missing one into an empty
    // text, so whoever must tell the two apart has to look at the field itself.
    SAVED(std::optional<std::string>, user_id);
    SAVED(std::optional<std::string>, nick_name);
    SAVED(std::optional<std::string>, avatar);
    SAVED(std::optional<std::string>, avatar_frame);
    NOT_SAVED(bool, isGold) = false;

    std::string UserId() const { return user_id.value_or(""); }
    std::string NickName() const { return nick_name.value_or(""); }
    std::string Avatar() const;
    std::string AvatarFrame() const { return avatar_frame.value_or(""); }
};
struct VBrandMemberInfo : JsonDataBase<VBrandMemberInfo> {
    VBrandMemberInfo();
    SAVED(std::optional<std::string>, user_id);
    SAVED(std::optional<std::string>, nick_name);
    SAVED(std::optional<std::string>, avatar);
    SAVED(std::optional<std::string>, role);  // "leader" or "member"
    SAVED(int, level) = 0;
    SAVED(int, total_level) = 0;
    SAVED(int, weekly_help_count) = 0;
    SAVED(int64_t, join_time) = 0;
    SAVED(std::optional<std::string>, avatar_frame);
    SAVED(std::optional<VExtraMemberInfo>, info);

    std::string UserID() const { return user_id.value_or(""); }
    std::string NickName() const { return nick_name.value_or(""); }
    std::string Avatar() const;  // a head picture's id, or an address
    std::string Role() const { return role.value_or(""); }
    // Compares the exact text, so a missing role or one in another case counts as no leader.
    bool IsLeader() const { return Role() == "leader"; }
    int Level() const;
    int TotalLevel() const { return total_level; }
    int WeeklyHelpCount() const { return weekly_help_count; }
    int64_t JoinTime() const { return join_time; }
    std::string AvatarFrame() const { return avatar_frame.value_or(""); }
    // info is tested first because it may be absent; a member without it counts as not having
    // bought the credit.
    bool IsBoughtCredit() const { return info && info->is_bought_credit; }
    int EliteScore() const;  // in the tournament that runs now
    VBrandMemberInfoSimple ToSimple() const;
};
struct VBrandInfo : JsonDataBase<VBrandInfo> {
    VBrandInfo();
    SAVED(int, badge_id) = 0;
    SAVED(std::optional<std::string>, guild_id);
    SAVED(std::optional<std::string>, name);
    SAVED(std::optional<std::string>, desp);
    SAVED(int, min_join_level) = 0;
    SAVED(int, current_member_count) = 0;
    SAVED(int, max_member_count) = 0;
    SAVED(int, allow_join) = 0;  // Closed, or else open
    SAVED(List<VBrandMemberInfo>, member_info);
    SAVED(int, weekly_help_count) = 0;
    SAVED(std::optional<VCommonExtra>, extra);

    // A brand whose allow_join is still 0 equals neither constant, so test for Closed and take the
    // rest as open; a test for Open would shut such a brand out.
    static constexpr int Closed = 1, Open = 2;
    int LogoId() const { return badge_id; }
    std::string GuildId() const { return guild_id.value_or(""); }
    std::string Name() const { return name.value_or(""); }
    std::string Desc() const { return desp.value_or(""); }
    int MinJoinLevel() const { return min_join_level; }
    int CurrentMemberCount() const { return current_member_count; }
    int MaxMemberCount() const { return max_member_count; }
    int AllowJoin() const { return allow_join; }
    int WeeklyHelpCount() const { return weekly_help_count; }
    const List<VBrandMemberInfo>& MemberInfo() const { return member_info; }
    const std::optional<VCommonExtra>& commonExtra() const { return extra; }
    std::string BransState() const { return StateOf(allow_join); }
    static std::string StateOf(int allowJoin);  // text id
    std::string GetSelfRole() const;
    int BrandLevel() const;
    int BrandEliteScore() const;
    int BrandTotalScore() const { return BrandLevel() + BrandEliteScore(); }
};
struct VBrandInfoSimple : VBrandInfo {  // as lists have it
    // Has to be written out: the constructor below would otherwise take away the default one, and
    // an empty brand could not be made first and filled afterwards.
    VBrandInfoSimple() = default;
    explicit VBrandInfoSimple(const VBrandInfo& brand) : VBrandInfo(brand) {}
    int WeekHelpCount() const { return weekly_help_count; }
};
struct VBrandMembership : JsonDataBase<VBrandMembership> {
    SAVED(std::optional<std::string>, role);
    // A text here, whereas join_time of VBrandMemberInfo is a number; the two cannot be compared
    // without converting.
    SAVED(std::optional<std::string>, joinTime);
    SAVED(std::optional<std::string>, guildName);
};
struct VBrandCheckResult : JsonDataBase<VBrandCheckResult> {
    VBrandCheckResult();
    SAVED(std::string, err_code);
    SAVED(std::optional<std::string>, guild_id);
    SAVED(std::optional<VBrandMembership>, data);
    using Data = VBrandMembership;

    std::string BrandId() const { return guild_id.value_or(""); }
    // Both data and the role in it may be missing; either way the result is empty, which is
    // neither "leader" nor "member".
    std::string Role() const { return data ? data->role.value_or("") : ""; }
};
struct VBrandCheckNameResult : JsonDataBase<VBrandCheckNameResult> {
    SAVED(std::string, err_code);
};
// Carries no guild_id, unlike VBrandUpdateInfo: the brand does not have one yet, and its id is to
// be read from guild_info of the VBrandCreatResult.
struct VBrandCreateInfo : JsonDataBase<VBrandCreateInfo> {
    VBrandCreateInfo();
    SAVED(int, badge_id) = 0;
    SAVED(std::optional<std::string>, name);
    SAVED(std::optional<std::string>, desp);
    SAVED(int, min_join_level) = 0;
    SAVED(int, allow_join) = 0;
    SAVED(std::optional<VBrandMemberInfo>, user_info);
};
struct VBrandCreatResult : JsonDataBase<VBrandCreatResult> {
    VBrandCreatResult();
    SAVED(std::string, err_code);
    SAVED(std::optional<VBrandInfo>, guild_info);

    // Looks at err_code alone and does not promise that guild_info is filled; test that as well
    // before reading it.
    bool Success() const { return IsOk(err_code); }
};
struct VBrandUpdateInfo : JsonDataBase<VBrandUpdateInfo> {
    SAVED(std::optional<std::string>, guild_id);
    // The numbers in this message cannot be absent as the texts can. To change just the name, copy
    // badge_id, min_join_level and allow_join from the present brand, or the message holds 0 for
    // all three.
    SAVED(int, badge_id) = 0;
    SAVED(std::optional<std::string>, name);
    SAVED(std::optional<std::string>, desp);
    SAVED(int, min_join_level) = 0;
    SAVED(int, allow_join) = 0;
};
struct VGetBrandResult : JsonDataBase<VGetBrandResult> {
    VGetBrandResult();
    SAVED(std::string, err_code);
    SAVED(std::optional<VBrandInfo>, guild_info);

    bool Success() const { return IsOk(err_code); }
};
struct VBrandMemberUpdateInfo : JsonDataBase<VBrandMemberUpdateInfo> {
    VBrandMemberUpdateInfo();
    SAVED(std::optional<std::string>, nick_name);
    SAVED(std::optional<std::string>, avatar);
    SAVED(std::optional<std::string>, avatar_frame);
    SAVED(std::optional<VExtraMemberInfo>, info);
};
struct VBrandRecommandInfo : JsonDataBase<VBrandRecommandInfo> {
    SAVED(int, max_guild_count) = 0;
};
struct VGetRecommandBrandListResult : JsonDataBase<VGetRecommandBrandListResult> {
    VGetRecommandBrandListResult();
    SAVED(std::string, err_code);
    SAVED(List<VBrandInfoSimple>, guild_info);

    bool Success() const { return IsOk(err_code); }
};
struct VBrandSearchResult : JsonDataBase<VBrandSearchResult> {
    VBrandSearchResult();
    SAVED(std::string, err_code);
    SAVED(List<VBrandInfoSimple>, guild_info);

    bool Success() const { return IsOk(err_code); }
};
struct VBrandJoinInfo : JsonDataBase<VBrandJoinInfo> {
    VBrandJoinInfo();
    SAVED(std::optional<std::string>, join_guild_id);
    SAVED(std::optional<VBrandMemberInfo>, info);
};
struct VBrandJoinResult : JsonDataBase<VBrandJoinResult> {
    SAVED(std::string, err_code);
    SAVED(std::optional<std::string>, guild_id);
    SAVED(int, kick_out_cd) = 0;

    bool Success() const { return IsOk(err_code); }
    std::string KickOutCd() const;  // how long he has to wait, as a text; empty: not at all
};
// Names no brand, unlike VBrandJoinInfo, so the player learns from guild_id and guild_info of the
// result where he has ended up.
struct VBrandQuickJoinInfo : JsonDataBase<VBrandQuickJoinInfo> {
    VBrandQuickJoinInfo();
    SAVED(std::optional<VBrandMemberInfo>, info);
};
struct VBrandQuickJoinResult : JsonDataBase<VBrandQuickJoinResult> {
    VBrandQuickJoinResult();
    SAVED(std::string, err_code);
    SAVED(std::optional<std::string>, guild_id);
    SAVED(std::optional<VBrandInfo>, guild_info);
    SAVED(std::optional<std::string>, origin_user_id);

    bool Success() const { return IsOk(err_code); }
};
struct VBrandLeaveInfo : JsonDataBase<VBrandLeaveInfo> {  // forced: another member is removed
    SAVED(std::optional<std::string>, guild_id);
    SAVED(bool, forced) = false;
    // Belongs to forced: to remove someone, set both, since forced alone does not say who is
    // meant.
    SAVED(std::optional<std::string>, member_id);
};

// ---- chat and help ----
struct VBrandChatBattlePassInfo : JsonDataBase<VBrandChatBattlePassInfo> {
    SAVED(int, battle_pass_id) = 0;
    SAVED(std::optional<std::string>, iap_trans_id);
    SAVED(int64_t, expire_time) = 0;
    SAVED(int, max_award_times) = 0;
    SAVED(int, cur_award_times) = 0;
    SAVED(bool, can_get_award) = false;
};
struct VBrandChatSysInfo : JsonDataBase<VBrandChatSysInfo> {  // a line of the server's own
    SAVED(int, sysType) = 0;
    SAVED(std::optional<std::string>, nick_name);

    // These numbers come from the server, so they must not be renumbered. 5 has no name here and 0
    // is the value of an unfilled line; code that chooses by sysType needs a branch for values it
    // does not know.
    static constexpr int Joined = 1, Left = 2, Expelled = 3, NewLeader = 4, Built = 6;
};
// The state inside a chat line is a copy from the time the line was received. It falls behind as
// others help, so call Refresh() before showing the progress or is_supported.
struct VBrandChatSupportInfo : JsonDataBase<VBrandChatSupportInfo> {  // a call for energy
    SAVED(int, cur_progress) = 0;
    SAVED(int, max_progress) = 0;
    SAVED(bool, is_supported) = false;  // by the player
    SAVED(int64_t, support_id) = 0;
    SAVED(List<std::string>, helper_list);
    SAVED(std::optional<std::string>, creator);
    NOT_SAVED(bool, IsExpire) = false;

    std::string Creator() const { return creator.value_or(""); }
    void Refresh();  // takes over what the server has told of this call since
};
struct VBrandChatInfo : JsonDataBase<VBrandChatInfo> {
    VBrandChatInfo();
    SAVED(int64_t, global_seq_id) = 0;
    SAVED(std::optional<std::string>, user_id);
    SAVED(int, msg_type) = 0;
    SAVED(std::optional<std::string>, content);
    SAVED(int64_t, create_time) = 0;
    SAVED(std::optional<VBrandChatBattlePassInfo>, battle_pass_gift);
    // Which of the two is filled depends on msg_type: a SystemLine goes with sysChatInfo, a
    // HelpRequest with supportInfo. Test the optional before use, as a player's text needs
    // neither.
    NOT_SAVED(std::optional<VBrandChatSysInfo>, sysChatInfo);  // comes in the member "extra", as supportInfo does
    NOT_SAVED(std::optional<VBrandChatSupportInfo>, supportInfo);

    static constexpr int PlayersText = 1, SystemLine = 2, HelpRequest = 3, BattlePassGift = 4;  // of msg_type
    std::string UserId() const { return user_id.value_or(""); }
    std::string Content() const;  // as it is shown
    bool ShouldDisplay() const;
    // Messages need a reading of their own: extra holds one of two types, and no single SAVED
    // field can be declared for that. The lists of messages in the results below depend on it for
    // sysChatInfo and supportInfo.
    void FromJson(const Json& from);
};
struct VBrandInvisibleMsgs : JsonDataBase<VBrandInvisibleMsgs> {
    SAVED(List<int64_t>, seqIds);
};
struct VBrandShieldMsg : JsonDataBase<VBrandShieldMsg> {
    SAVED(std::string, user_id);
    SAVED(int64_t, shielded_time) = 0;
};
struct VBrandShieldMsgs : JsonDataBase<VBrandShieldMsgs> {
    VBrandShieldMsgs();
    // Despite the name these are not sequence numbers but entries of a user and a time;
    // VBrandInvisibleMsgs uses the same name for a list of plain numbers.
    SAVED(List<VBrandShieldMsg>, seqIds);
};
struct VBrandChatNewMsgInfo : JsonDataBase<VBrandChatNewMsgInfo> {
    SAVED(std::optional<std::string>, guild_id);
    SAVED(int64_t, global_seq_id) = 0;
};
// Only announces news: it has a count and a latest number but no message. The messages themselves
// come in new_chat_infos of VBrandGetChatListResult.
struct VBrandChatNewMsgResult : JsonDataBase<VBrandChatNewMsgResult> {
    SAVED(std::string, err_code);
    SAVED(bool, has_new_message) = false;
    SAVED(int64_t, latest_seq_id) = 0;
    SAVED(int64_t, new_chat_msg_num) = 0;
    SAVED(int64_t, support_refresh_time) = 0;

    // The replies about chat and help give the code rather than a plain yes or no, so callers can
    // treat different refusals differently.
    ServerErrCode ErrorCode() const { return CodeOf(err_code); }
};
struct VBrandSendChatMsg : JsonDataBase<VBrandSendChatMsg> {
    VBrandSendChatMsg();
    SAVED(std::optional<std::string>, guild_id);
    SAVED(List<VBrandChatInfo>, chat_info);
    SAVED(int64_t, cur_seq_id) = 0;
};
struct VBrandSendChatMsgResult : JsonDataBase<VBrandSendChatMsgResult> {
    VBrandSendChatMsgResult();
    SAVED(std::string, err_code);
    // A reply to sending also brings messages, so it has to be merged into the chat like a fetched
    // list, without showing the same global_seq_id twice.
    SAVED(List<VBrandChatInfo>, new_chat_infos);
    SAVED(int, active_member_count) = 0;
    SAVED(int64_t, self_seq_id) = 0;
    // A chat message has a user_id but neither name nor picture. For senders who have left, and so
    // are missing from member_info, those are taken from here.
    SAVED(List<VBrandMemberInfoSimple>, left_user_data);
    SAVED(int64_t, chat_banned_ts) = 0;

    ServerErrCode ErrorCode() const { return CodeOf(err_code); }
    std::string chatBannedTime() const;  // the day on which the ban ends
};
struct VBrandGetChatListInfo : JsonDataBase<VBrandGetChatListInfo> {
    SAVED(std::optional<std::string>, guild_id);
    SAVED(int64_t, global_seq_id) = 0;
};
struct VBrandGetChatListResult : JsonDataBase<VBrandGetChatListResult> {
    VBrandGetChatListResult();
    SAVED(std::string, err_code);
    SAVED(List<VBrandChatInfo>, new_chat_infos);
    SAVED(int, active_member_count) = 0;
    SAVED(List<VBrandMemberInfoSimple>, left_user_data);

    ServerErrCode ErrorCode() const { return CodeOf(err_code); }
};
// Holds the same progress fields as VBrandChatSupportInfo, so a chat line can be brought up to
// date from it; support_id tells which call is meant, and user_id here answers to creator there.
struct VBrandCreateSupportStatus : JsonDataBase<VBrandCreateSupportStatus> {  // how a call for energy stands
    SAVED(std::optional<std::string>, guild_id);
    SAVED(std::optional<std::string>, user_id);
    SAVED(int64_t, support_id) = 0;
    SAVED(int, cur_progress) = 0;
    SAVED(int, max_progress) = 0;
    SAVED(int64_t, create_time) = 0;
    SAVED(bool, is_supported) = false;
    SAVED(List<std::string>, helper_list);
    NOT_SAVED(bool, IsExpire) = false;
};
// Asks for a new call without a support_id; the number to use in VBrandHelpSupportInfo is the one
// that the reply's support_status brings.
struct VBrandCreateSupport : JsonDataBase<VBrandCreateSupport> {
    SAVED(std::optional<std::string>, guild_id);
};
struct VBrandCreateSupportResult : JsonDataBase<VBrandCreateSupportResult> {
    VBrandCreateSupportResult();
    SAVED(std::string, err_code);
    SAVED(std::optional<VBrandCreateSupportStatus>, support_status);

    ServerErrCode ErrorCode() const { return CodeOf(err_code); }
};
struct VBrandGetSupportInfo : JsonDataBase<VBrandGetSupportInfo> {
    SAVED(std::optional<std::string>, guild_id);
};
struct VBrandGetSupportInfoResult : JsonDataBase<VBrandGetSupportInfoResult> {
    VBrandGetSupportInfoResult();
    SAVED(std::string, err_code);
    SAVED(int, daily_get_award_count) = 0;
    SAVED(List<VBrandCreateSupportStatus>, support_statuses);

    ServerErrCode ErrorCode() const { return CodeOf(err_code); }
};
struct VBrandHelpSupportInfo : JsonDataBase<VBrandHelpSupportInfo> {
    SAVED(std::optional<std::string>, guild_id);
    SAVED(int64_t, support_id) = 0;
};
struct VBrandHelpSupportInfoResult : JsonDataBase<VBrandHelpSupportInfoResult> {
    VBrandHelpSupportInfoResult();
    SAVED(std::string, err_code);
    SAVED(std::optional<VBrandCreateSupportStatus>, support_status);

    ServerErrCode ErrorCode() const { return CodeOf(err_code); }
};
struct VBrandChatBattlePassGiftRequest : JsonDataBase<VBrandChatBattlePassGiftRequest> {
    SAVED(std::optional<std::string>, guild_id);
    // The gift is named by the chat message that offers it, so this is the global_seq_id of that
    // message and not a battle_pass_id.
    SAVED(int64_t, chat_seq_id) = 0;
};
struct VBrandChatBattlePassGiftResult : JsonDataBase<VBrandChatBattlePassGiftResult> {
    SAVED(std::string, err_code);
    SAVED(std::optional<std::string>, create_user_id);
    SAVED(int, battle_pass_id) = 0;

    ServerErrCode ErrorCode() const { return CodeOf(err_code); }
};

// ---- ranks and activities; what RandomCreate and DebugCreate make is for testers ----
template <class Row> void PutInOrder(List<Row>& rows) {  // by their scores; the best has rank 0
    // Greatest score first; rows with equal scores keep the order they came in. Scores 40, 90, 40
    // become 90, 40, 40, with the earlier 40 still ahead.
    std::ranges::stable_sort(rows, std::greater{}, &Row::score);
    // Must follow the sort. Equal scores get different ranks, in that example 0, 1 and 2, and
    // whatever rank a row had before is overwritten.
    for (int i = 0; i < rows.Count(); ++i) rows[i].rank = i;
}
struct VBrandRankStatus : JsonDataBase<VBrandRankStatus> {
    SAVED(std::optional<std::string>, rank_id);
    SAVED(bool, open) = false;
    SAVED(std::optional<std::string>, period);
    SAVED(int64_t, open_time) = 0;
    SAVED(int64_t, stop_time) = 0;
    SAVED(int64_t, rank_remain_time) = 0;
    SAVED(bool, is_active) = false;
    SAVED(std::optional<std::string>, reason);
    SAVED(std::optional<std::string>, rank_sub_id);
};
struct VBrandUserRankItemData : JsonDataBase<VBrandUserRankItemData> {
    VBrandUserRankItemData();
    SAVED(std::optional<std::string>, user_id);
    SAVED(std::optional<std::string>, nick_name);
    SAVED(std::optional<std::string>, avatar);
    SAVED(std::optional<std::string>, role);
    SAVED(bool, can_join) = false;
    SAVED(int64_t, rank) = 0;
    SAVED(int64_t, score) = 0;
    SAVED(std::optional<std::string>, avatar_frame);
    SAVED(std::optional<VExtraMemberInfo>, info);
    // Marks a made-up row. As it is not saved, a row read from a server reply keeps it false.
    NOT_SAVED(bool, isDebug) = false;

    static VBrandUserRankItemData CreateSelf(int64_t score);
    static VBrandUserRankItemData RandomCreate(const std::string& role, bool isSelf);
    static VBrandUserRankItemData DebugCreate(int rank);
    std::string UserId() const { return user_id.value_or(""); }
    std::string Avatar() const;
    bool IsBoughtCredit() const { return info && info->is_bought_credit; }
};
struct VBrandUserRankData : JsonDataBase<VBrandUserRankData> {
    VBrandUserRankData();
    SAVED(std::optional<std::string>, rank_id);
    // An empty list is not the same as none: it is a list on which nobody stands. Test the
    // optional before walking through it.
    SAVED(std::optional<List<VBrandUserRankItemData>>, rank_data);  // none: the server has no such list

    // Points to a row of rank_data. Do not keep it when the list is replaced, added to or sorted:
    // PutInOrder() moves rows, and the pointer would then show another one.
    const VBrandUserRankItemData* Player() const;  // none: he is not on the list
    static VBrandUserRankData DebugCreate(const std::string& rankId);
};
struct VBrandRankData : JsonDataBase<VBrandRankData> {
    VBrandRankData();
    SAVED(std::optional<std::string>, guild_id);
    SAVED(std::optional<std::string>, name);
    SAVED(int, badge_id) = 0;
    SAVED(int64_t, rank) = 0;
    SAVED(int64_t, score) = 0;
    SAVED(int, member_count) = 0;
    SAVED(std::optional<VCommonExtra>, extra);
    NOT_SAVED(bool, isDebug) = false;

    static VBrandRankData RandomCreate(const std::string& guildId, bool isSelf);
    static VBrandRankData CreateSelfBrandRankData(const std::string& guildId, int64_t rank, int64_t score);
    std::string BrandId() const { return guild_id.value_or(""); }
    // Gives 0 both when extra is missing and when it holds 0, so a 0 does not prove that the brand
    // had a rank; look at extra to tell.
    int64_t LastRank() const { return extra ? extra->last_period_tour_rank : 0; }
};
struct VBrandRankListData : JsonDataBase<VBrandRankListData> {
    VBrandRankListData();
    SAVED(std::optional<std::string>, rank_id);
    SAVED(std::optional<List<VBrandRankData>>, rank_data);  // none: the server has no such list
    SAVED(std::optional<std::string>, rank_sub_id);
    // Separate from rank_data, so the player's club can have its data here even when OwnBrand()
    // finds no row for it. It may be absent too.
    SAVED(std::optional<VBrandRankData>, self_data);

    const VBrandRankData* OwnBrand() const;  // none: the player's club is not on the list
    static VBrandRankListData DebugCreate(const std::string& rankId);
};
struct VBrandActivityRequestInfo : JsonDataBase<VBrandActivityRequestInfo> {
    SAVED(int, activity_id) = 0;
    SAVED(std::optional<std::string>, guild_id);
    SAVED(std::optional<std::string>, period);
    SAVED(int64_t, self_score) = 0;
    SAVED(std::optional<std::string>, time_line);
};
struct VBrandActivityInfo : JsonDataBase<VBrandActivityInfo> {
    SAVED(int, id) = 0;
    SAVED(std::optional<std::string>, type);
    SAVED(std::optional<std::string>, period_type);
    SAVED(std::optional<std::string>, period);
    SAVED(int64_t, start_time) = 0;
    SAVED(int64_t, stop_time) = 0;
    SAVED(bool, open) = false;
};
struct VBrandActivityListInfo : JsonDataBase<VBrandActivityListInfo> {
    VBrandActivityListInfo();
    SAVED(std::string, err_code);
    SAVED(List<VBrandActivityInfo>, info);
};
struct VBrandActivityRankInfo : JsonDataBase<VBrandActivityRankInfo> {
    VBrandActivityRankInfo();
    SAVED(std::string, err_code);
    SAVED(std::optional<VBrandInfo>, guild_info);
    // A plain list, unlike rank_data of the rank lists above: a failed reply and a list without
    // rows look alike here, so use err_code to tell them apart.
    SAVED(List<VBrandUserRankItemData>, rank_data);
    SAVED(int64_t, guild_score) = 0;
    SAVED(int64_t, max_score) = 0;

    const VBrandUserRankItemData* SelfBrandUserRankItemData() const;  // none: the player is not on the list
    static VBrandActivityRankInfo DebugCreateSelf(int count);         // nobody calls it yet; ranks do not follow scores
};
// Brings the new totals but no rows, so a list on show keeps its old scores and ranks until a
// VBrandActivityRankInfo is read.
struct VBrandActivityUpdateRankScore : JsonDataBase<VBrandActivityUpdateRankScore> {
    SAVED(std::string, err_code);
    SAVED(int64_t, guild_score) = 0;
    SAVED(int64_t, self_score) = 0;
    SAVED(int64_t, max_score) = 0;
};
struct VBrandActivityGetUserInfo : JsonDataBase<VBrandActivityGetUserInfo> {
    SAVED(std::string, err_code);
    // The reward names its own guild. The player may have changed brands since, so do not put his
    // present one in its place.
    SAVED(std::optional<std::string>, reward_guild);
    SAVED(int64_t, reward_score) = 0;
    SAVED(int64_t, reward_rank) = 0;
    SAVED(int64_t, guild_score) = 0;
    SAVED(int64_t, reward_guild_max_score) = 0;
};
}  // namespace VJson
