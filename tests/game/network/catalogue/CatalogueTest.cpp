/*
 * Holds a table of network calls, each with the path and body it must send, a scripted reply and
 * what the caller reads in it, and runs the table in two tests. The first checks that request and
 * reply fit; the second that a transport error, a page of HTML and a cut reply are told as
 * failures. A Tell carries a call's outcome to Answers, which turns it into one text. The last
 * test follows the codes that tell of a removal from the guild.
 */
#include "game/activities/RedeemCodeInfo.h"
#include "game/brand/BrandMessages.h"
#include "game/network/VGameNetwork.h"
#include "game/shop/purchase/VIAP.h"
#include "game/social/SocialMessages.h"
#include "game/social/invitations/VInviteNewerData.h"
#include "game/tournament/RankMessages.h"
#include "tests/ScriptedTransport.h"
#include "tests/game/playerdata/LivePlayer.h"

namespace {
using Tell = Callback<bool, std::string>;  // whether it went well, and what the caller has read

struct Request {
    Function<void(Tell)> ask;
    std::string path, body;   // as they are sent; "*" is any body
    std::string reply, read;  // what the server answers, and what the caller reads in it
};

Callback<bool> flagTo(Tell tell) {
    return loose([tell](bool ok) { tell(ok, ""); });
}
Callback<ServerErrCode> codeTo(Tell tell) {
    return loose([tell](ServerErrCode code) { tell(code == ServerErrCode::OK, ""); });
}
// Calls read just on success, so a reader may use pointers and first entries without looking
// whether they are there; on failure the text is empty.
template <class Reader> auto readTo(Tell tell, Reader read) {
    return loose([tell, read](bool ok, auto... values) { tell(ok, ok ? std::string(read(values...)) : ""); });
}

List<Request> requests() {
    using Net = VGameNetwork;
    // The replies are ones that must be taken for success, which need not say OK: UpdateRank is
    // content with GeneralError, RedeemVerify with RedeemSelfUsed, and UseInviteCode with a code
    // that says the player was invited by others.
    return {
        {[](Tell tell) {
             // The score of 5,000,000,000 does not fit into 32 bits and comes as text, as does the
             // rank of -1.
             auto read = [](auto ranks) { return Format("{0} {1}", ranks->selfRank, (*ranks->rankList)[0].score); };
             Net::RequestRank("level", 0, 9, 20, readTo(tell, read));
         },
         "/v2/rank/list", R"({"rank_id":"level","rank_start":0,"rank_end":9,"self_near":20})",
         R"({"err_code":"OK","self_rank":"-1","lists":[{"uid":"a","score":"5000000000"}]})", "-1 5000000000"},
        {[](Tell tell) { Net::UpdateRank("level", "me", 7, 1, {}, flagTo(tell)); }, "/v2/rank/update",
         R"({"rank_id":"level","uid":"me","score":7,"mode":1})", R"({"err_code":"GeneralError"})", ""},
        {[](Tell tell) {
             // An open_time of 2500 is read as 2, a division by 1000 that drops the rest.
             Net::GetRankInfo("level", readTo(tell, [](auto info) { return std::to_string(info.openTime); }));
         },
         "/v2/rank/get_rank_info", R"({"rank_id":"level"})", R"({"err_code":0,"rank_info":{"open_time":"2500"}})", "2"},
        {[](Tell tell) { Net::LoadMail(readTo(tell, [](auto mails) { return mails[0].content.WriteJson().dump(); })); },
         "/v2/mail/get_new_mail", "*",
         R"({"err_code":"OK","mails":[{"content":{"from":{"id":"7"},"data":{"rewards":[{"id":1,"count":5}]}}}]})",
         R"({"type":"","from":{"id":"7","name":""},"message":"","message_id":"","title":"","title_id":"",)"
         R"("data":{"rewards":[{"id":1,"count":5}]}})"},
        {[](Tell tell) {
             // Success is told by a pointer here and not by a flag, so readTo doesn't fit. Of the
             // two rewards the one without a count is dropped, which leaves 1.
             auto read = [tell](auto info) { tell(bool(info), info ? std::to_string(info->rewards.size()) : ""); };
             Net::RedeemVerify("GIFT", loose(read));
         },
         "/v2/activity/redeem_verify", "*",
         R"({"err_code":"RedeemSelfUsed","group_id":"g","rewards":[{"id":1,"count":"5"},{"id":2}]})", "1"},
        {[](Tell tell) { Net::GetInviteReward("3", {}, codeTo(tell)); }, "/v2/activity/get_invite_reward",
         R"({"activity_id":"3","reward_ids":{}})", R"({"err_code":"OK"})", ""},
        {[](Tell tell) { Net::UseInviteCode("3", "tried", flagTo(tell)); }, "/v2/activity/use_invite_code",
         R"({"activity_id":"3","invite_code":"tried"})", R"({"err_code":"RewardedInviteAlreadyInvitedByOthers"})", ""},
        {[](Tell tell) { Net::GetUserTag(flagTo(tell)); }, "/v1/get_user_tags", "*",
         R"({"err_code":"OK","tags":{"can_be_returner":"TRUE"}})", ""},
        {[](Tell tell) {
             Net::PayCNCreateOrder("shop", "600", "gems", "p1",
                                   readTo(tell, [](auto data, auto order) { return data + order; }));
         },
         "/v1/iap/get_prepay_id", "*", R"({"err_code":"SUCCESS","sign_data":"signed ","order_id":"17"})", "signed 17"},
        {[](Tell tell) {
             // The reply needs no err_code. Its b is a number and reads as an empty text, so a and
             // b together give "text".
             Net::PayCNIapSign("shop", R"({"orderAmount":"6"})",
                               readTo(tell, [](auto data) { return data["a"] + data["b"]; }));
         },
         "/v1/iap/sign", R"({"project":"game","platform":"shop","data":{"orderAmount":"6"}})",
         R"({"data":{"a":"text","b":2}})", "text"},
        {[](Tell tell) {
             // The entry that is no number drops out of the likes and the rest move up, so index 1
             // holds 5.
             Net::GetGameFriendList(readTo(tell, [](auto ids, auto likes, int mine) {
                 return Format("{0} {1} {2}", Join(ids, ","), likes[1], mine);
             }));
         },
         "/v2/relation/friend_list", "null",
         R"({"err_code":"OK","friend_list":["a","b"],"friend_likes":[3,"no number",5],"my_likes":2})", "a,b 5 2"},
        {[](Tell tell) {
             // Two of the five entries are kept and the first is ENERGY_SEND: ENERGY_ASK, the type
             // "4" and the bare 7 fall away.
             Net::GetGameFriendNotifyList(
                 readTo(tell, [](auto all, int) { return Format("{0} {1}", all.Count(), all[0].notifyType); }));
         },
         "/v2/relation/notify_list", "null",
         R"({"err_code":"OK","notify_list":[{"type":"ENERGY_ASK"},{"type":"4"},7,{"type":"ENERGY_SEND"},{"type":"LIKE"}]})",
         "2 ENERGY_SEND"},
        {[](Tell tell) {
             // The codes are printed by name, and 200 is read as None.
             auto read = [](auto codes) { return Format("{0} {1}", codes["a"], codes["b"]); };
             Net::SendGameFriendSendNotify(VFriendNotifyType::LIKE, {"a"}, readTo(tell, read), "key");
         },
         "/v2/relation/send_notify", R"({"infos":[{"type":"LIKE","receiver_uid":"a","idempotent_key":"key"}]})",
         R"({"err_code":"OK","result":{"a":"FriendNotifyAlreadySend","b":"200"}})", "FriendNotifyAlreadySend None"},
        {[](Tell tell) { Net::CheckBrand(readTo(tell, [](auto result) { return *result.data->role; })); },
         "/v2/guild/check", "", R"({"err_code":"OK","data":{"role":"leader"}})", "leader"},
        {[](Tell tell) {
             VJson::VBrandQuickJoinInfo join;
             // Just user_id is set; the numbers beside it still go out, as zeros.
             join.info.emplace().user_id = "me";
             auto read = [](auto result) { return std::to_string(result.guild_info->member_info[0].join_time); };
             Net::QuickJoin(join, readTo(tell, read));
         },
         "/v2/guild/random_join",
         R"({"info":{"user_id":"me","level":0,"total_level":0,"weekly_help_count":0,"join_time":0}})",
         R"({"guild_info":{"member_info":[{"join_time":"5000000000"}]}})", "5000000000"},
        {[](Tell tell) {
             // The content is URL-encoded: %e5%A5%bd gives the three bytes of 好 with hex digits of
             // either case, + gives a space, and the last %, with no digits after it, stays as it
             // is.
             auto read = [](auto result) {
                 return Format("{0} {1}", result.new_chat_infos[0].Content(),
                               result.new_chat_infos[1].supportInfo->support_id);
             };
             Net::BrandGetChatList({{"guild_id", "g"}}, readTo(tell, read));
         },
         "/v2/guild/get_chat_list", R"({"guild_id":"g"})",
         R"({"new_chat_infos":[{"msg_type":1,"content":"%e5%A5%bd+100%"},{"msg_type":3,"extra":{"support_id":7}}]})",
         "好 100% 7"},
        {[](Tell tell) {
             // is_partial goes out though the caller does not pass it, and Ok in this spelling is
             // accepted.
             Net::RequestBrandRankList("pk", 0, 5, readTo(tell, [](auto list) { return *(*list.rank_data)[0].name; }));
         },
         "/v2/guild/get_guild_rank_list", R"({"rank_id":"pk","start":0,"end":5,"is_partial":true})",
         R"({"err_code":"Ok","rank_data":[{"name":"Cats"}]})", "Cats"},
    };
}

struct OtherRequests : LivePlayer {
    OtherRequests() {
        server = new ScriptedTransport;
        WebTransport::Use(Own<WebTransport>(server.get()));
        VIAP::CommonField = {"game", "buyer"};
        // The table's invitation call uses this same code, and its success has to take it off the
        // list again.
        user->InviteNewerData->AddUseFailCode("tried");
    }
    // Adds up the answers, so a call that answers twice gives a longer text and one that never
    // answers an empty one; both fail the comparison.
    std::string Answers(const Request& request) {
        std::string answers;
        request.ask(loose([&](bool ok, const std::string& read) { answers += ok ? "yes " + read : "no"; }));
        World::Run(0.2);
        return answers;
    }
    Ptr<ScriptedTransport> server;
};
}  // namespace

TEST_F(OtherRequests, RequestsKeepToTheWire) {
    for (const Request& request : requests()) {
        SCOPED_TRACE(request.path);
        server->When(request.path, request.reply);
        EXPECT_EQ(Answers(request), "yes " + request.read);
        EXPECT_TRUE(server->requests.back()->url.ends_with(request.path));
        if (request.body != "*") EXPECT_EQ(server->requests.back()->body, request.body);
    }
    EXPECT_TRUE(user->InviteNewerData->OldPlayer);
    EXPECT_TRUE(user->InviteNewerData->GetUseFailCodes().empty());
}

TEST_F(OtherRequests, NoFailureIsTakenForSuccess) {
    for (const Request& request : requests()) {
        SCOPED_TRACE(request.path);
        server->When(request.path, [](WebRequest& exchange) { exchange.error = "timeout"; });
        EXPECT_EQ(Answers(request), "no");
        // These replies arrive without a transport error, so reading them has to fail; the second
        // lacks just its closing brace.
        for (const std::string& reply :
             {std::string("<html>Sign in</html>"), request.reply.substr(0, request.reply.size() - 1)}) {
            server->When(request.path, reply);
            EXPECT_EQ(Answers(request), "no") << reply;
        }
    }
    EXPECT_TRUE(Logged("err: timeout"));
}

TEST_F(OtherRequests, ARankReplyTellsThatThePlayerWasRemoved) {
    Hear<BrandEvents::BrandKickedOut>("removed");
    for (auto [code, told] :
         {std::pair{"1611", "refused; removed"}, {"NotHaveGuildYet", "refused; removed"}, {"fail", "refused"}}) {
        server->When("/v2/guild/", Json{{"err_code", code}}.dump());
        // Writes into the same heard as the event, so the expected text also fixes the order: the
        // caller is refused first, then the removal is told. The code fail refuses without the
        // event.
        VGameNetwork::BrandUpdateUserRankScore("pk", 1, loose([&](bool ok) { heard += ok ? "taken" : "refused"; }));
        World::Run(0.2);
        EXPECT_EQ(Heard(), told);
    }
}
