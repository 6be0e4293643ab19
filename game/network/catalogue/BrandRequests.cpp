// Brands: their members, chat, help, ranks and activities.
#include "game/brand/BrandMessages.h"
#include "game/brand/members/VBrandHelper.h"
#include "game/network/Requests.h"
#include "game/network/VGameNetwork.h"

using namespace Requests;

// What tells of the player's club counts only while he is in it. Founding, joining and leaving change that themselves;
// help and gifts count wherever he is by then.
static const About club[] = {{"/v2/guild/check", &VBrandHelper::Membership},
                             {"/v2/guild/get_", &VBrandHelper::Membership},
                             {"/v2/guild/update_", &VBrandHelper::Membership},
                             {"/v2/guild/chat_", &VBrandHelper::Membership},
                             {"/v2/guild/send_", &VBrandHelper::Membership}};

static std::string guild(const std::string& path) { return Main("/v2/guild/" + path); }
static std::string ownGuild() { return VBrandHelper::BrandData()->GuildId(); }

// ---- membership ----

void VGameNetwork::CheckBrand(Callback<bool, VJson::VBrandCheckResult> callback) {
    Ask(guild("check"), NoBody(), Style::Record, callback);
}

void VGameNetwork::CheckBrandNameRepeat(const std::string& name,
                                        Callback<bool, VJson::VBrandCheckNameResult> callback) {
    Ask(guild("check_guild_name_repeat"), {{"name", name}}, Style::Record, callback);
}

void VGameNetwork::CreateBrand(const VJson::VBrandCreateInfo& request,
                               Callback<bool, VJson::VBrandCreatResult> callback) {
    Ask(guild("create"), ToJson(request), Style::Record, callback);
}

void VGameNetwork::UpdateBrand(const VJson::VBrandUpdateInfo& request, Answer callback) {
    AskRaw(guild("update"), ToJson(request), callback);
}

void VGameNetwork::GetBrandInfo(const std::string& guildId, bool isSelf,
                                Callback<bool, VJson::VGetBrandResult> callback) {
    Ask(guild("get_guild_info"), {{"guild_id", guildId}, {"is_self", isSelf}}, Style::Record, callback);
}

void VGameNetwork::UpdateMemberInfo(const VJson::VBrandMemberUpdateInfo& request, Answer callback) {
    AskRaw(guild("update_member_info"), ToJson(request), callback);
}

void VGameNetwork::UpdateMemberRecord(int level, Answer callback) {
    AskRaw(guild("update_member_record"), {{"level", level}, {"total_level", level}}, callback);
}

void VGameNetwork::GetRecommendBrandList(const VJson::VBrandRecommandInfo& request,
                                         Callback<bool, VJson::VGetRecommandBrandListResult> callback) {
    Ask(guild("list"), ToJson(request), Style::Record, callback);
}

void VGameNetwork::SearBrand(const std::string& keyword, Callback<bool, VJson::VBrandSearchResult> callback) {
    Ask(guild("search"), {{"query", keyword}}, Style::Record, callback);
}

void VGameNetwork::JoinBrand(const VJson::VBrandJoinInfo& request, Callback<bool, VJson::VBrandJoinResult> callback) {
    Ask(guild("join"), ToJson(request), Style::Record, callback);
}

void VGameNetwork::QuickJoin(const VJson::VBrandQuickJoinInfo& request,
                             Callback<bool, VJson::VBrandQuickJoinResult> callback) {
    Ask(guild("random_join"), ToJson(request), Style::Record, callback);
}

void VGameNetwork::LeaveBrand(const Json& request, Answer callback) { AskRaw(guild("leave"), request, callback); }

// ---- chat and help ----

void VGameNetwork::BrandChatNewMsg(const Json& request, Callback<bool, VJson::VBrandChatNewMsgResult> callback) {
    Ask(guild("chat_new_message"), request, Style::Record, callback);
}

void VGameNetwork::BrandSendChatMsg(const Json& request, Callback<bool, VJson::VBrandSendChatMsgResult> callback) {
    Ask(guild("send_chat_message"), request, Style::Record, callback);
}

void VGameNetwork::BrandGetChatList(const Json& request, Callback<bool, VJson::VBrandGetChatListResult> callback) {
    Ask(guild("get_chat_list"), request, Style::Record, callback);
}

void VGameNetwork::ReportChat(const VJson::VBrandChatInfo& message) {
    Json body{{"guild_id", ownGuild()},
              {"reported_user_id", message.user_id.value_or("")},
              {"seq_id", message.global_seq_id},
              {"content", message.Content()}};
    AskRaw(guild("report_chat"), body, [](bool ok, const std::string& text) {
        Log::Info("ReportChat rsp {0} {1}", ok, text);
        if (ok)
            Log::Info("玩家举报成功");
        else
            Log::Warning("玩家举报失败");
    });
}

void VGameNetwork::CreateSupport(const VJson::VBrandCreateSupport& request,
                                 Callback<bool, VJson::VBrandCreateSupportResult> callback) {
    Ask(guild("create_support"), ToJson(request), Style::Record, callback);
}

void VGameNetwork::GetSupportInfo(const VJson::VBrandGetSupportInfo& request,
                                  Callback<bool, VJson::VBrandGetSupportInfoResult> callback) {
    Ask(guild("get_support_info"), ToJson(request), Style::Record, callback);
}

void VGameNetwork::HelpSupportInfo(const VJson::VBrandHelpSupportInfo& request,
                                   Callback<bool, VJson::VBrandHelpSupportInfoResult> callback) {
    Ask(guild("help_support_info"), ToJson(request), Style::Record, callback);
}

void VGameNetwork::GuildActivityBrandChatBattlePassGift(
    const VJson::VBrandChatBattlePassGiftRequest& request,
    Callback<bool, VJson::VBrandChatBattlePassGiftResult> callback) {
    Ask(guild("receive_chat_gift"), ToJson(request), Style::Record, callback);
}

// ---- ranks ----

void VGameNetwork::RequestBrandRankStatus(const std::string& rankId, Callback<bool, VJson::VBrandRankStatus> callback) {
    auto read = [](const Json& reply) {
        VJson::VBrandRankStatus status;
        if (reply.contains("rank_status")) status.FromJson(reply["rank_status"]);
        return status;
    };
    Ask(guild("get_guild_rank_status"), {{"guild_id", ownGuild()}, {"rank_id", rankId}}, Style::Brand, callback, read);
}

void VGameNetwork::RequestBrandUserRankList(const std::string& rankId, const std::string& period,
                                            Callback<bool, VJson::VBrandUserRankData> callback) {
    Ask(guild("get_user_rank_list"), {{"guild_id", ownGuild()}, {"rank_id", rankId}, {"period", period}}, Style::Brand,
        callback);
}

void VGameNetwork::RequestBrandRankList(const std::string& rankId, Callback<bool, VJson::VBrandRankListData> callback) {
    Ask(guild("get_guild_rank_list"), {{"guild_id", ownGuild()}, {"rank_id", rankId}}, Style::Brand, callback);
}

void VGameNetwork::RequestBrandRankList(const std::string& rankId, int start, int end,
                                        Callback<bool, VJson::VBrandRankListData> callback) {
    Json body{{"guild_id", ownGuild()}, {"rank_id", rankId}, {"start", start}, {"end", end}, {"is_partial", true}};
    if (!VBrandHelper::IsInBrand()) body.erase("guild_id");
    Ask(guild("get_guild_rank_list"), body, Style::Brand, callback);
}

void VGameNetwork::RequestHistoryBrandRankList(const std::string& rankId, const std::string& period,
                                               Callback<bool, VJson::VBrandRankListData> callback) {
    Ask(guild("get_guild_history_rank_list"), {{"guild_id", ownGuild()}, {"rank_id", rankId}, {"period", period}},
        Style::Brand, callback);
}

void VGameNetwork::BrandUpdateUserRankScore(const std::string& rankId, int64_t score, Callback<bool> callback) {
    Exchange(guild("update_user_rank_score"), {{"guild_id", ownGuild()}, {"rank_id", rankId}, {"score", score}},
             Style::Brand, {}, callback);
}

// ---- activities ----

void VGameNetwork::GetGuildActivityInfo(const List<int>& activityIds,
                                        Callback<bool, VJson::VBrandActivityListInfo> callback) {
    Ask(guild("activity/get_infos"), {{"activity_ids", activityIds}}, Style::Record, callback);
}

void VGameNetwork::GetGuildActivityGetRankInfo(const VJson::VBrandActivityRequestInfo& request,
                                               Callback<bool, VJson::VBrandActivityRankInfo> callback) {
    Ask(guild("activity/get_rank_info"), ToJson(request), Style::Record, callback);
}

void VGameNetwork::GuildActivityUpdateRankScore(const VJson::VBrandActivityRequestInfo& request,
                                                Callback<bool, VJson::VBrandActivityUpdateRankScore> callback) {
    Ask(guild("activity/update_rank_score"), ToJson(request), Style::Record, callback);
}

void VGameNetwork::GuildActivityGetUserInfo(const VJson::VBrandActivityRequestInfo& request,
                                            Callback<bool, VJson::VBrandActivityGetUserInfo> callback) {
    Ask(guild("activity/get_user_info"), ToJson(request), Style::Record, callback);
}
