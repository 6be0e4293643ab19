// Timed events that need the server's word.
#include "game/activities/RedeemCodeInfo.h"
#include "game/network/Requests.h"
#include "game/network/VGameNetwork.h"
#include "game/platform/VPlatformUtils.h"
#include "game/playerdata/VUserData.h"
#include "game/runtime/VGameConfig.h"
#include "game/social/invitations/VInviteNewerData.h"

using namespace Requests;

static VInviteNewerData& invitations() { return *VUserData::Current()->InviteNewerData; }

static const About period("_invite_", [] { return std::to_string(invitations().UniqueId()); });

// The server wants an object in place of an empty array.
static Json inviteRewards(const std::string& activityId, const List<int>& rewardIds) {
    return {{"activity_id", activityId}, {"reward_ids", rewardIds.empty() ? Json::object() : Json(rewardIds)}};
}

void VGameNetwork::RedeemVerify(const std::string& code, Callback<std::optional<VJson::RedeemCodeInfo>> callback) {
    auto& device = VPlatformUtils::Instance();
    Json body{{"redeem_id", code},
              {"platform", Lower(device.GetPlatform())},
              {"device", device.GetDeviceName()},
              {"channel", ""},
              {"edition", VGameConfig::NativeVersion}};
    Ask(Main("/v2/activity/redeem_verify"), body, Style::Record, loose([callback](bool ok, const Json& reply) {
        std::optional<VJson::RedeemCodeInfo> info;
        if (ok) info.emplace().ReadJson(reply);
        callback(info);
    }));
}

void VGameNetwork::LoadInviteInfo(const std::string& activityId, Callback<bool> callback) {
    auto keep = [](const Json& reply) {
        const Json& info = ChildOf(reply, "invite_info");
        if (!info.is_object()) return;
        invitations().InviteNewerCode = TextOf(info, "invite_code");
        invitations().InvitedUserIds = TextsOf(info, "invited");
    };
    Exchange(Main("/v2/activity/get_invite_info"), {{"activity_id", activityId}}, Style::ExactOk, keep, callback);
}

void VGameNetwork::UseInviteCode(const std::string& activityId, const std::string& inviteCode,
                                 Callback<bool> callback) {
    auto answered = loose([inviteCode, callback](bool, const Json& reply) {
        const ServerErrCode code = NamedCode(TextOf(reply, "err_code"));
        // The earlier try had arrived after all.
        const bool wasOurs = code == ServerErrCode::RewardedInviteAlreadyInvitedByOthers &&
                             invitations().GetUseFailCodes().Contains(inviteCode);
        if (wasOurs) invitations().RemoveUseFailCode(inviteCode);
        callback(code == ServerErrCode::OK || wasOurs);
    });
    Ask(Main("/v2/activity/use_invite_code"), {{"activity_id", activityId}, {"invite_code", inviteCode}}, Style::Record,
        answered);
}

// A refusal with a code that this version doesn't know is one all the same.
static Callback<bool, const Json&> codeTo(const Callback<ServerErrCode>& callback) {
    return loose([callback](bool, const Json& reply) {
        const std::string name = TextOf(reply, "err_code");
        const ServerErrCode code = NamedCode(name);
        callback(code == ServerErrCode::None && !name.empty() ? ServerErrCode::GeneralError : code);
    });
}

void VGameNetwork::GetInviteReward(const std::string& activityId, const List<int>& rewardIds,
                                   Callback<ServerErrCode> callback) {
    Ask(Main("/v2/activity/get_invite_reward"), inviteRewards(activityId, rewardIds), Style::Record, codeTo(callback));
}

void VGameNetwork::RecordInviteReward(const std::string& activityId, const List<int>& rewardIds,
                                      Callback<ServerErrCode> callback) {
    Ask(Main("/v2/activity/record_invite_reward"), inviteRewards(activityId, rewardIds), Style::Record,
        codeTo(callback));
}

void VGameNetwork::GetUserTag(Callback<bool> callback) {
    Log::Info("DalvoServer:" + VGameConfig::DalvoServer);
    auto answered = loose([callback](bool, const Json& reply) {
        const bool isReturner = Lower(TextOf(ChildOf(reply, "tags"), "can_be_returner")) == "true";
        callback(isReturner);
        if (isReturner) invitations().OldPlayer = true;
    });
    Json body{{"project", ProjectId}, {"user_id", VUserData::Current()->GetUserId()}};
    Ask(VGameConfig::DalvoServer + "/v1/get_user_tags", body, Style::ExactOk, answered);
}

void VGameNetwork::Lottery(int count, Answer callback) {
    Log::Info("LotteryRequest: {0}", count);
    AskRaw(Main("/v2/lottery/draw"), {{"count", count}}, callback);
}

void VGameNetwork::LotteryFinal(Answer callback) {
    Log::Info("LotteryFinalRequest");
    AskRaw(Main("/v2/lottery/draw_final"), nullptr, callback);
}
