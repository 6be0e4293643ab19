#include "game/account/certification/CertificationMessages.h"
#include "game/account/social/IdentityCache.h"
#include "game/activities/GetUserStatistics.h"
#include "game/network/Requests.h"
#include "game/network/UserBrief.h"
#include "game/network/VGameNetwork.h"
#include "game/platform/VPlatformUtils.h"
#include "game/runtime/VGameRuntime.h"
#include "game/runtime/VTimeUtils.h"
#include "game/shop/purchase/VIAP.h"
#include "standin/device/Device.h"
#include "standin/server/Transport.h"
#include "tests/Reported.h"
#include "tests/game/playerdata/LivePlayer.h"
#include "tests/standin/server/Loopback.h"

namespace {
using State = VGameNetwork::LoginState;

struct Wire : LivePlayer {
    Wire() {
        VEventManager::Instance()->Listen<GameEvents::ServerUserDataGot>([this](auto& e) {
            logins.push_back(e.isSuccess);
            file = *e.jsonFile;
        });
        Network().tamper = [this](WebRequest& exchange) {
            // The weather comes first, so seen holds the exchange as the game gets it, spoiled
            // answer and headers included. An empty weather leaves it as it is.
            weather(exchange);
            seen.push_back(exchange);
        };
    }
    // True means exactly one login event, and a successful one. logins is emptied before the
    // request goes out, as Await takes the first entry for the end; if none comes, the result is
    // false.
    bool LogIn(const std::string& token = {}) {
        logins.clear();
        VGameNetwork::LoginByTokenOrDid(token);
        Await([&] { return !logins.empty(); });
        return logins == List<bool>{true};
    }
    void FailLogIn() {
        const auto before = std::exchange(weather, [](WebRequest& exchange) { exchange.status = 500; });
        EXPECT_FALSE(LogIn());
        weather = before;
    }
    std::string Save(const std::string& data, const std::string& versions) {
        // The text is shared with the callback, which may still be called after Await has given up
        // and this function has returned.
        auto end = std::make_shared<std::string>();
        VGameNetwork::Save(data, versions, loose([end](bool ok, auto text) { *end = ok ? "saved" : text; }));
        Await([&] { return !end->empty(); });
        return *end;
    }
    // Gives up after 5000 frames without saying so; the caller's next check has to notice. Answers
    // from a thread or socket need real time, so a frame then sleeps 2 ms, which makes the limit
    // at least 10 seconds.
    void Await(const Function<bool()>& isDone) const {
        for (int frames = 0; frames < 5000 && !isDone(); ++frames) {
            World::Frame();
            if (isOverTheNetwork) std::this_thread::sleep_for(std::chrono::milliseconds(2));
        }
    }
    void Replies(const std::string& text) {
        weather = [text](WebRequest& exchange) {
            exchange.answer = text;
            // The headers go with the old answer, since its checksum would not fit the new text; a
            // reply without one is accepted.
            exchange.answerHeaders.clear();
        };
    }
    // Empties seen as it reads it, so the next call tells just of later requests. Split at the
    // slashes, an address gives the scheme, an empty part and the host, hence index 2; of
    // game-1.invalid the part before the dot remains.
    std::string Hosts() {
        List<std::string> hosts;
        for (auto& exchange : std::exchange(seen, {})) hosts.push_back(Split(Split(exchange.url, '/')[2], '.')[0]);
        return Join(hosts, " ");
    }
    void ExpectTheSaveToComeBack() {
        ASSERT_TRUE(LogIn());
        EXPECT_TRUE(file.is_null());
        user->ModifyCoins(77, false);
        // A quote, a brace, a backslash and characters outside ASCII show whether the record is
        // escaped and read back whole.
        user->SetUserName(R"(小"满}\)");
        // Taken now, because ending the session clears the token that the second login needs.
        std::string record = user->ToJsonString(), token = VGameNetwork::sessionToken(), uid = VGameNetwork::uid();
        EXPECT_EQ(Save(record, R"({"device":2})"), "saved");

        VGameNetwork::EndSession();
        Network().server.accounts.Reload();
        ASSERT_TRUE(LogIn(token));
        EXPECT_EQ(VGameNetwork::uid(), uid);
        EXPECT_EQ(file["data"], ParseJson(record));
        EXPECT_EQ(file["ver_map"].dump(), R"({"device":2})");
        // The server holds version 2 for device and this save comes with 1, so it is refused; the
        // new key other does not help it.
        EXPECT_EQ(Save("{}", R"({"device":1,"other":9})"), "SaveVerionConflict");
    }
    Function<void(WebRequest&)> weather;
    List<WebRequest> seen;
    List<bool> logins;
    Json file;
    bool isOverTheNetwork = false;
};
}  // namespace

TEST_F(Wire, ASaveComesBackWithTheNextLogin) { ExpectTheSaveToComeBack(); }

TEST_F(Wire, ASaveComesBackFromAThreadOfTheStandIn) {
    Network().answersOnAThread = isOverTheNetwork = true;
    ExpectTheSaveToComeBack();
}

TEST_F(Wire, ASaveComesBackThroughCurlOnLoopback) {
    standin::Loopback listener(Network().server);
    VGameConfig::MainServerList = URLList("main_url", {listener.Address("game")});
    VGameConfig::ShareServer = listener.Address("share");
    isOverTheNetwork = true;
    ExpectTheSaveToComeBack();

    std::string known;
    auto ask = [&](const char* name) {
        VGameNetwork::IsPictureExist(name, loose([&](bool exists) { known += exists ? 'y' : 'n'; }));
    };
    ask("room.png");
    Await([&] { return known.size() == 1; });
    // The second question is asked from the upload's callback, so it can't overtake the upload: n
    // before it and y after it make "ny".
    VGameNetwork::UploadPicture("bytes", "room.png", loose([&] { ask("room.png"); }));
    Await([&] { return known.size() == 2; });
    EXPECT_EQ(known, "ny");
    EXPECT_TRUE(seen.empty());  // nothing took the short way
}

static const standin::Path longPath{
    standin::Service::share, "/long", standin::Caller::Anyone,
    [](standin::Exchange& exchange) { exchange.withoutEnvelope = std::string(5'000'000, 'x'); }};

TEST_F(Wire, ADownloadEndsWhereItsReaderWantsNoMore) {
    standin::Loopback listener(Network().server);
    isOverTheNetwork = true;
    // The limit is inclusive: 5,000,000 bytes under a limit of 5,000,000 end with status 200. With
    // 100,000 the download is broken off, its status is 0 and what was kept stays within the
    // limit.
    for (const auto& [most, status] : {std::pair(5'000'000, 200), {100'000, 0}}) {
        auto download = WebRequest::Get(listener.Address("share") + "/long");
        download->mostBytes = most;
        download->Send();
        Await([&] { return download->IsDone(); });
        EXPECT_EQ(download->status, status);
        EXPECT_LE(std::ssize(download->answer), most);
    }
}

TEST_F(Wire, InBadWeatherEveryCallerIsAnsweredOnceAndNoneIsDeceived) {
    using Done = Callback<bool>;
    auto flag = [](Done done) { return loose([done](bool ok, auto&&...) { done(ok); }); };
    auto styled = [&](Requests::Style style) {
        return [=](Done done) { Requests::Exchange(Requests::Main("/v2/misc/get_dyn_tables"), {}, style, {}, done); };
    };
    Done onLogin, onTables;
    // The callback is taken out as it is called, because LogIn and FailLogIn raise the same event
    // while another caller is on trial, and those must not count as its answer.
    VEventManager::Instance()->Listen<GameEvents::ServerUserDataGot>(
        [&](auto& e) { std::exchange(onLogin, nullptr)(e.isSuccess); });
    VEventManager::Instance()->Listen<GameEvents::DebugSetValue>([&](auto& e) {
        if (e.key == "dync" && !e.value.starts_with("True:") && !e.value.starts_with("False:"))
            onTables(e.value.starts_with("ok"));
    });
    const struct {
        const char* name;
        Function<void(Done)> ask;
        std::string_view passes = "";  // what it is meant not to look at
    } callers[] = {
        {"login",
         [&](Done done) {
             onLogin = done;
             VGameNetwork::LoginByTokenOrDid("");
         }},
        {"token",
         [&](Done done) {
             // The weather on trial is set already. FailLogIn swaps in its own and puts it back,
             // so EnsureToken follows a failed login but meets the weather meant for it.
             FailLogIn();
             VGameNetwork::EnsureToken(CredentialType::Device, "", "", done);
         }},
        {"save", [&](Done done) { VGameNetwork::Save("{}", "{}", flag(done)); }},
        {"tables",
         [&](Done done) {
             onTables = done;
             VGameNetwork::RequestDyncTables(0, 0);
         }},
        {"briefs", [&](Done done) { VGameNetwork::GetUserBriefs(IdType::USERID, {"1"}, {"_level"}, flag(done)); }},
        {"exact", styled(Requests::Style::ExactOk)},
        {"brand", styled(Requests::Style::Brand)},
        {"record", [&](Done done) { VGameNetwork::CertCheck({"小满", "1"}, flag(done)); }},
        {"version", [&](Done done) { VGameNetwork::RequestVersionUpdate(flag(done)); }, "checksum"},
        {"review", [&](Done done) { VGameNetwork::RequestReviewData({}, flag(done)); }, "checksum"},
        {"analytics", [&](Done done) { VGameNetwork::SendInHouseBi("[]", 7, flag(done)); }, "checksum page cut types"},
    };
    auto unsignedReply = [](WebRequest& exchange, std::string text) {
        // No headers are left, so no checksum can turn these replies away; reading the text has to
        // do it.
        exchange.answer = std::move(text);
        exchange.answerHeaders.clear();
    };
    const std::pair<const char*, Function<void(WebRequest&)>> weathers[] = {
        {"fine", {}},
        {"down",
         [](auto& exchange) {
             exchange.status = 0;
             exchange.error = "Couldn't connect to server";
         }},
        {"time-out",
         [](auto& exchange) {
             exchange.status = 0;
             exchange.error = "Timeout was reached";
         }},
        {"500", [](auto& exchange) { exchange.status = 500; }},
        {"page", [&](auto& exchange) { unsignedReply(exchange, "<html>Welcome to the hotel</html>"); }},
        {"cut",
         [&](auto& exchange) { unsignedReply(exchange, exchange.answer.substr(0, exchange.answer.size() - 1)); }},
        {"checksum", [](auto& exchange) { exchange.answerHeaders = {{"checksumflag", std::string(32, 'a')}}; }},
        {"types",
         [&](auto& exchange) {
             unsignedReply(exchange, R"({"err_code":["OK"],"account":"1","briefs":[],"errcode":"none","update_type":{},
                                         "user_achievement":{"coin_gain":"many"},"dyn_table_json":5})");
         }},
    };
    for (auto* error : {"checksum not match", "cannot be read"}) Logged(error);
    // Without further rounds a failed login is over within the 0.3 seconds that a case is given;
    // with six rounds it takes about 50.
    VGameConfig::MainServerList.RetryRound = 0;
    ASSERT_TRUE(LogIn());
    for (auto& [sky, tamper] : weathers)
        for (auto& caller : callers) {
            List<bool> answers;
            // Cleared for a login that must succeed, so a case starts with a session and not with
            // what the last one spoiled.
            weather = {};
            ASSERT_TRUE(LogIn());
            weather = tamper;
            caller.ask(loose([&](bool ok) { answers.push_back(ok); }));
            // Runs the full time and not just to the first answer, so a second one would show up
            // in answers and fail the comparison.
            World::Run(0.3);
            // Names are looked up as parts of passes, so a new weather's name must not be
            // contained in another one listed there. For example, analytics passes in page and cut
            // but must fail in down.
            bool succeeds = !tamper || caller.passes.find(sky) != caller.passes.npos;
            EXPECT_EQ(answers, List<bool>{succeeds}) << caller.name << " in " << sky;
        }
}

TEST_F(Wire, ALoginTriesEveryAddressInRoundsAndRemembersTheOneThatAnswered) {
    Network().hostsDown = {"game"};
    ASSERT_TRUE(LogIn());
    EXPECT_EQ(Hosts(), "game game-1");
    EXPECT_EQ(Preferences.GetString("main_url"), "https://game-1.invalid");

    Network().isDown = true;
    double began = Clock::realTime;
    EXPECT_FALSE(LogIn());
    EXPECT_NEAR(Clock::realTime - began, 50, 1);
    // Six rounds over three addresses make 18 requests, and each round begins with game-1, the
    // address remembered from the login above.
    EXPECT_EQ(Hosts(), Join(List<std::string>(6, "game-1 game-2 game"), " "));
    EXPECT_EQ(logins.Count(), 1);
    EXPECT_TRUE(Logged("post fail!"));

    VGameConfig::MainServerList = URLList("main_url", {"https://game.invalid"});
    EXPECT_FALSE(LogIn());
    EXPECT_EQ(seen.Count(), 6);
    EXPECT_TRUE(Logged("bad url:https://game.invalid"));
}

TEST_F(Wire, WhatTheLoginsCodeLeadsTo) {
    Hear<GameEvents::SessionTokenInvalid>("invalid");
    // Six requests mean that the code is tried again, one that it is final. Of these replies just
    // 200 with an account logs in: ok in small letters is refused, and so is OK without an
    // account.
    const struct {
        std::string members;
        State state;
        int requests;
        const char* heard = "";
    } cases[] = {
        {R"("err_code":"200","account":{"id":"7"})", State::Ok, 1},
        {R"("err_code":"ok","account":{"id":"7"})", State::Fail, 1},
        {R"("err_code":"OK")", State::Fail, 1},
        {R"("err_code":"InvalidToken")", State::Fail, 1, "invalid"},
        {R"("err_code":"UnknownProject")", State::Fail, 6},
        {R"("err_code":"1")", State::Fail, 6},
    };
    for (auto& one : cases) {
        Replies(R"({"server_time":"1767225600",)" + one.members + "}");
        seen.clear();
        EXPECT_EQ(LogIn(), one.state == State::Ok) << one.members;
        World::Run(1);
        EXPECT_EQ(logins.Count(), 1);
        EXPECT_EQ(VGameNetwork::loginState(), one.state);
        EXPECT_EQ(seen.Count(), one.requests);
        EXPECT_EQ(Heard(), one.heard);
    }
}

TEST_F(Wire, ALoginThatTellsNoTimeLeavesTheClockAlone) {
    ASSERT_TRUE(LogIn());
    // A time that is zero, negative, empty or no number must not spoil the login, and the clock
    // set by the first login runs on.
    for (const char* time : {"0", "-1", "", "soon"}) {
        const ServerTime before = ServerTime::Now();
        Replies(R"({"err_code":"200","account":{"id":"7"},"server_time":")" + std::string(time) + R"("})");
        EXPECT_TRUE(LogIn()) << time;
        EXPECT_TRUE(VTimeUtils::IsGetServerTime()) << time;
        EXPECT_NEAR(ServerTime::Now() - before, 0, 5) << time;
    }
}

TEST_F(Wire, TheReplyToALoginThatWasGivenUpIsIgnored) {
    VGameNetwork::LoginByTokenOrDid("");
    // Ended before a frame has run, so the reply finds no login waiting for it.
    VGameNetwork::EndSession();
    World::Run(1);
    EXPECT_TRUE(logins.empty());
    EXPECT_EQ(VGameNetwork::sessionToken() + Secrets.GetString(IdentityCache::SessionToken), "");
}

TEST_F(Wire, RequestsCarryTheirHeadersInOrder) {
    auto names = [&] {
        List<std::string> all;
        for (auto& header : seen.back().headers) all.push_back(header.name);
        return Join(all, " ");
    };
    VGameConfig::MD5_SIGING_KEY = "message digest";  // of RFC 1321
    // Sent before this test logs in, and without an authorization header. The body is empty, so
    // the sum covers the key alone and must be the digest that the RFC lists for this text.
    VGameNetwork::MakeHTTPRequest(Requests::Main("/v2/unknown"), "", true, {});
    World::Run(0.1);
    EXPECT_EQ(names(), "checksumflag");
    EXPECT_EQ(seen.back().headers[0].value, "f96b697d7cb7938d525a2f31aaf161d0");
    EXPECT_EQ(TextOf(ParseJson(seen.back().answer), "err_code"), "GeneralError");

    ASSERT_TRUE(LogIn());
    Save("{}", "{}");
    EXPECT_EQ(names(), "Content-Type authorization appId bizId checksumflag");
    EXPECT_EQ(seen.back().headers[1].value, "bearer " + Secrets.GetString(IdentityCache::SessionToken));
    EXPECT_EQ(seen.back().body, R"({"files":[{"data_id":"1","data":{},"ver_map":{}}]})");
}

TEST_F(Wire, AWrongChecksumPassesOnlyWhereItMay) {
    Logged("checksum not match");
    VGameConfig::DalvoServer = "";
    // A wrong sum is refused on the rank path, and so is the right one in capitals, as the
    // comparison heeds case. The same path accepts a reply that has no sum or that carries
    // isQATesting; bind_credential and the IAP server accept a wrong one.
    const struct {
        std::string url;
        List<WebRequest::Header> headers;
        bool passes;
    } cases[] = {
        {Requests::Main("/v2/rank/get_rank_info"), {{"checksumflag", "wrong"}}, false},
        {Requests::Main("/v2/rank/get_rank_info"), {{"checksumflag", Upper(VGameNetwork::CalcSum("{}"))}}, false},
        {Requests::Main("/v2/rank/get_rank_info"), {{"checksumflag", "wrong"}, {"isQATesting", "1"}}, true},
        {Requests::Main("/v2/rank/get_rank_info"), {}, true},
        {Requests::Main("/v2/account/bind_credential"), {{"checksumflag", "wrong"}}, true},
        {VGameConfig::IAPServer() + "/order", {{"checksumflag", "wrong"}}, true},
    };
    for (auto& one : cases) {
        // Stays empty if no answer comes, which equals neither true nor false in the comparison
        // below.
        std::optional<bool> passed;
        weather = [&](WebRequest& exchange) {
            exchange.answer = "{}";
            exchange.answerHeaders = one.headers;
        };
        VGameNetwork::MakeHTTPRequest(one.url, "{}", true, loose([&](bool ok, auto) { passed = ok; }));
        World::Run(0.1);
        EXPECT_EQ(passed, one.passes) << one.url;
    }
}

TEST_F(Wire, CredentialsHaveTheirKeysInOrder) {
    using namespace Credentials;
    const std::string others = "facebook_token firebase_id_token wx_code ";
    const std::string phone = "code_auth_type code_auth_phone_nation code_auth_phone_number ";
    const std::pair<Json, std::string> cases[] = {
        {CreateCredential(CredentialType::Device), "type device_id " + others + "partition"},
        {CreateCredential(CredentialType::SessionToken, "t"), "type " + others + "partition device_id session_token"},
        {CreateCredentialForPreflight("1"), "type device_id " + others + phone + "partition"},
        {CreateCredentialForSMSLogin("1", "2"),
         "type " + others + phone + "code_auth_request_code partition device_id session_token"},
        {CreateCredentialForAppleSignInBind("t"), "type device_id " + others + "apple_identity_token partition"},
        {CreateCredentialForAndroidChannelLogin("u", "t"),
         "type " + others + "channel partition device_id session_token"},
    };
    for (auto& [credential, expected] : cases) {
        List<std::string> keys;
        for (auto& [key, value] : credential.items()) keys.push_back(key);
        EXPECT_EQ(Join(keys, " "), expected);
        // A credential with a session_token key leaves device_id empty; the others carry the
        // device's id.
        EXPECT_EQ(credential["device_id"], credential.contains("session_token") ? "" : "device");
    }
}

TEST_F(Wire, AConflictLeavesTheLevelAndIsShownOnce) {
    // Says that a level is being played, so the conflict has to end it and go home before it is
    // shown.
    VEventManager::Instance()->Listen<GameEvents::IsInGame>([](auto& e) { e.callback(true); });
    Hear<GameEvents::EraseEndGame>("end");
    Hear<GameEvents::GameToHome>("home");
    Hear<GameEvents::ShowUserConflict>("conflict");
    ASSERT_TRUE(LogIn());
    Save("{}", R"({"other":3})");
    // The server holds other at 3 and this save does not name it, which makes the conflict.
    Save("{}", R"({"device":5})");
    EXPECT_EQ(Heard(), "end; home; conflict");
    // Once the conflict has been processed, the next one still reaches the caller of Save but
    // raises none of the three events.
    Send<GameEvents::ProcessConflict>();
    EXPECT_EQ(Save("{}", R"({"device":5})"), "SaveVerionConflict");
    EXPECT_EQ(Heard(), "");
}

// His device's id is all that a guest signs in with.
TEST_F(Wire, OtherPlayersAreSeenOnlyByWhatTheGameShowsOfThem) {
    ASSERT_TRUE(LogIn());
    Save(R"({"_level":"9","_coins":"5","_birthday":"19900101","_versionMap":{"his-device":3},
             "_petData":{"_petName":"Mimi","_age":"2"}})",
         "{}");
    VGameNetwork::Briefs briefs;
    // Of the seven fields asked for two come back, the level and the pet's name. The dotted key
    // reaches into _petData and keeps its dotted name, while _petData as a whole is left out. The
    // id that is a path gets no entry, so one brief remains.
    VGameNetwork::GetUserBriefs(
        IdType::USERID, {"../accounts", VGameNetwork::uid()},
        {"_level", "_petData._petName", "_petData", "_versionMap", "_versionMap.his-device", "_birthday", "_coins"},
        loose([&](bool, auto got) { briefs = got; }));
    World::Run(0.1);
    ASSERT_EQ(briefs.Count(), 1);
    EXPECT_EQ(briefs.At(VGameNetwork::uid()).Data->dump(), R"({"_level":"9","_petData._petName":"Mimi"})");
}

TEST_F(Wire, WhatOpensAnAccountIsInNoLog) {
    Device().idWhenNoneIsStored = "his-own-phone";
    VPlatformUtils::Use(nullptr);  // it is asked anew
    // Makes sure that the new id is in use; otherwise the log would be searched for a text that
    // played no part.
    ASSERT_EQ(VUserData::GetClientId(), "his-own-phone");
    ASSERT_TRUE(LogIn());
    ASSERT_TRUE(LogIn(VGameNetwork::sessionToken()));
    EXPECT_EQ(Save(user->ToJsonString(), R"({"device":2})"), "saved");
    EXPECT_FALSE(Log::Has(VUserData::GetClientId()));
    EXPECT_FALSE(Log::Has(VGameNetwork::sessionToken()));
}

TEST_F(Wire, ABrokenReplyTakesNoTokenToAnalytics) {
    Reported& reported = Reported::From(Device());
    Logged("checksum not match");
    VGameConfig::MainServerList.RetryRound = 0;
    // Takes off the closing brace and leaves the headers, so the checksum of the whole answer no
    // longer fits.
    weather = [](WebRequest& exchange) { exchange.answer.pop_back(); };
    EXPECT_FALSE(LogIn());
    // The brace is put back to read the token that the reply did carry. Its length is checked
    // because an empty text would be found anywhere.
    std::string token = TextOf(ParseJson(seen.back().answer + "}"), "session_token");
    ASSERT_EQ(token.size(), 32u);
    EXPECT_NE(reported.Last("login").find("errorMessage"), std::string::npos);
    EXPECT_EQ(reported.Take().find(token), std::string::npos);
    EXPECT_FALSE(Log::Has(token));
}

TEST_F(Wire, TheCommonFieldsComeInTheirOrder) {
    Clock::SetUtc(DateTime::Of(2026, 3, 1, 4, 5, 6));
    // Minus 12600 seconds is -03:30, so 04:05:06 UTC becomes 00:35:06 in client_time.
    Clock::zone = -(3 * 3600 + 1800);
    List<std::string> keys;
    Json info = VGameNetwork::GetSimpleCommonInfo();
    for (auto& [key, value] : info.items()) keys.push_back(key);
    EXPECT_EQ(Join(keys, " "),
              "user_id changeGroup device_id language nation client_time adjust_id levelId gps_adid clientCustoms");
    EXPECT_EQ(info["client_time"], "2026-03-01T00:35:06.0000000-03:30");
    EXPECT_EQ(info["clientCustoms"].dump(), R"({"android_id":"","memory":4096})");
    VIAP::CommonField.gameId = "nookly";
    EXPECT_EQ(VGameNetwork::GetSimpleCommonInfo()["clientCustoms"].dump(),
              R"({"deploy_platform":"GooglePlay","android_id":"","memory":4096})");
}
