// Leaderboards and the inbox.
#include "game/account/VChannelInfo.h"
#include "game/network/Requests.h"
#include "game/network/VGameNetwork.h"
#include "game/platform/VPlatformUtils.h"
#include "game/runtime/VGameConfig.h"
#include "game/social/SocialMessages.h"
#include "game/tournament/RankMessages.h"

using namespace Requests;

void VGameNetwork::RequestRank(const std::string& rankId, int64_t start, int64_t end, int nearCount,
                               Callback<bool, std::optional<VJson::RankData>> callback, const std::string& subId) {
    Json body{{"rank_id", rankId}, {"rank_start", start}, {"rank_end", end}, {"self_near", nearCount}};
    if (!subId.empty()) body["rank_sub_id"] = subId;
    Ask(Main("/v2/rank/list"), body, Style::Record, callback, [](const Json& reply) {
        std::optional<VJson::RankData> ranks;
        if (TextOf(reply, "err_code") == "OK") ranks.emplace().FromJson(reply);
        return ranks;
    });
}

void VGameNetwork::UpdateRank(const std::string& rankId, const std::string& userId, int64_t score, int mode,
                              const List<int64_t>& extra, Callback<bool> callback) {
    Json body{{"rank_id", rankId}, {"uid", userId}, {"score", score}, {"mode", mode}};
    if (!extra.empty()) body["params"] = extra;
    Exchange(Main("/v2/rank/update"), body, Style::Record, {}, callback);
}

void VGameNetwork::GetRankInfo(const std::string& rankId, Callback<bool, VJson::RankInfo> callback) {
    auto answered = loose([callback](bool ok, const Json& reply) {
        VJson::RankInfo info;
        const bool isThere = ok && reply.contains("rank_info");
        if (isThere) info.FromJson(reply["rank_info"]);
        callback(isThere, info);
    });
    Ask(Main("/v2/rank/get_rank_info"), {{"rank_id", rankId}}, Style::Present, answered);
}

void VGameNetwork::LoadMail(Callback<bool, List<VJson::Mail>> callback) {
    auto& device = VPlatformUtils::Instance();
    const std::string channel = Lower(VChannelInfo::GetChannelName());
    const std::string country = device.GetCountryCode(), language = device.GetSystemLanguage();
    const bool isOfficial = VChannelInfo::IsOfficial();
    Log::Info("LoadMail channel:{0} country:{1} language:{2} version:{3} official:{4}", channel, country, language,
              VGameConfig::NativeVersion, isOfficial);
    Json body{{"api_version", 1},   {"official", isOfficial}, {"channel", channel},
              {"country", country}, {"language", language},   {"version", VGameConfig::NativeVersion}};
    Ask(Main("/v2/mail/get_new_mail"), body, Style::Present, callback, [](const Json& reply) {
        List<VJson::Mail> mails;
        for (const Json& entry : ItemsOf(reply, "mails")) mails.emplace_back().FromJson(entry);
        return mails;
    });
}

void VGameNetwork::ReadMail(const List<std::string>& mailIds, int action, Callback<bool> callback) {
    Exchange(Main("/v2/mail/read_mail"), {{"mail_ids", mailIds}, {"action", action}}, Style::ExactOk, {}, callback);
}

void VGameNetwork::SendMail(const VJson::MailContent& mail, const std::string& receiver, int expirySeconds,
                            Callback<bool> callback) {
    SendMails(mail, {receiver}, expirySeconds, std::move(callback));
}

void VGameNetwork::SendMails(const VJson::MailContent& mail, const List<std::string>& receivers, int expirySeconds,
                             Callback<bool> callback) {
    Json body{{"mail", mail.WriteJson()}, {"to", receivers}};
    if (expirySeconds > 0) body["expired_seconds"] = expirySeconds;
    Exchange(Main("/v2/mail/send_new_mail"), body, Style::ExactOk, {}, std::move(callback));
}
