// Friends, and what they send each other.
#include "game/account/VChannelInfo.h"
#include "game/network/Requests.h"
#include "game/network/VGameNetwork.h"
#include "game/platform/VPlatformUtils.h"
#include "game/playerdata/VUserData.h"
#include "game/runtime/VGameConfig.h"
#include "game/runtime/VTimeUtils.h"
#include "game/social/SocialMessages.h"

using namespace Requests;

static std::string relation(const std::string& path) { return Main("/v2/relation/" + path); }

static int myLikes(const Json& reply) {
    return ChildOf(reply, "my_likes").is_number() ? static_cast<int>(IntOf(reply, "my_likes")) : 0;
}

static void askForEach(const std::string& path, const Json& body, Callback<bool, VGameNetwork::Codes> callback) {
    Ask(relation(path), body, Style::ExactOk, loose([callback](bool, const Json& reply) {
        VGameNetwork::Codes codes;
        if (const Json& result = ChildOf(reply, "result"); result.is_object())
            for (auto& [id, code] : result.items())
                codes[id] = NamedCode(code.is_string() ? code.get<std::string>() : "");
        callback(!codes.Empty(), codes);
    }));
}

// Requests for energy are sent, but never shown.
static bool isWanted(const VJson::FriendNotifyInfo& news) { return news.notifyType != VFriendNotifyType::ENERGY_ASK; }

void VGameNetwork::GetGameFriendList(Callback<bool, List<std::string>, List<int>, int> callback) {
    Ask(relation("friend_list"), nullptr, Style::ExactOk, loose([callback](bool ok, const Json& reply) {
        List<int> likes;  // fewer than friends when one is no number: the caller compares
        for (const Json& count : ItemsOf(reply, "friend_likes"))
            if (count.is_number())
                likes.push_back(static_cast<int>(std::clamp<double>(count.get<double>(), INT32_MIN, INT32_MAX)));
        callback(ok, TextsOf(reply, "friend_list"), likes, myLikes(reply));
    }));
}

void VGameNetwork::GetGameFriendRecommendList(Callback<bool, List<std::string>> callback) {
    Ask(relation("recommend_list"), nullptr, Style::ExactOk, callback,
        [](const Json& reply) { return TextsOf(reply, "recommend_list"); });
}

void VGameNetwork::GetGameFriendNotifyList(Callback<bool, List<VJson::FriendNotifyInfo>, int> callback) {
    Ask(relation("notify_list"), nullptr, Style::ExactOk, loose([callback](bool ok, const Json& reply) {
        List<VJson::FriendNotifyInfo> kept;
        for (const Json& entry : ItemsOf(reply, "notify_list"))
            if (VJson::FriendNotifyInfo news; news.ReadJson(entry) && isWanted(news)) kept.push_back(news);
        callback(ok, kept, myLikes(reply));
    }));
}

void VGameNetwork::SendGameFriendSendNotify(VFriendNotifyType type, const List<std::string>& receivers,
                                            Callback<bool, Codes> callback, std::string idempotentKey,
                                            Ptr<const VJson::FriendNotifyExtInfo> extra) {
    if (idempotentKey.empty()) idempotentKey = std::to_string(VTimeUtils::TimeToDateInt(ServerTime::Now().Utc()));
    Json infos = Json::array();
    for (auto& receiver : receivers) {
        infos.push_back({{"type", NameOf(type)}, {"receiver_uid", receiver}, {"idempotent_key", idempotentKey}});
        if (extra) infos.back()["extra"] = {{"guildName", extra->guildName}, {"guildId", extra->guildId}};
    }
    askForEach("send_notify", {{"infos", infos}}, callback);
}

void VGameNetwork::SendGameFriendHandleNotify(const List<std::string>& notifyIds, VFriendHandleOp operation,
                                              Callback<bool, Codes> callback) {
    askForEach("handle_notify", {{"notify_ids", notifyIds}, {"op", NameOf(operation)}}, callback);
}

void VGameNetwork::SendGameFriendRemove(const List<std::string>& userIds, Callback<bool, Codes> callback) {
    askForEach("remove_friend", {{"friend_list", userIds}}, callback);
}

void VGameNetwork::SendRecruitFriend(int friendCount, Callback<bool> callback) {
    auto user = VUserData::Current();
    Json filter{{"abTestGroup", std::to_string(int{user->abTestGroup})},
                {"nativeVersion", std::to_string(VGameConfig::NativeVersion)},
                {"platform", Lower(VPlatformUtils::Instance().GetPlatform())},
                {"channelName", VChannelInfo::IsOfficial() ? "Official" : VChannelInfo::GetChannelName()}};
    Json sorting{{"level", user->GetLevel()}, {"friendNum", friendCount}};
    Exchange(relation("recruit_friend"), {{"filter_parameters", filter}, {"sorting_parameters", sorting}},
             Style::ExactOk, {}, callback);
}
