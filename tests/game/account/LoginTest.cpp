#include <filesystem>

#include "engine/data/Json.h"
#include "engine/io/Files.h"
#include "engine/view/CalmFrame.h"
#include "game/account/VPrivilegeManager.h"
#include "game/events/Ask.h"
#include "game/network/VGameNetwork.h"
#include "game/playerdata/VUserDataLogic.h"
#include "game/runtime/GameUtils/Text.h"
#include "game/runtime/VGameRuntime.h"
#include "game/ui/VUIManager.h"
#include "tests/Looks.h"
#include "tests/Reported.h"
#include "tests/game/account/Logins.h"

struct Login : Logins {};

TEST_F(Login, AFirstStartReachesTheHomeAndTheSecondGoesOn) {
    EarlierRun([] {
        Start();
        EXPECT_TRUE(RunUntil(IsAtHome));
        EXPECT_FALSE(VGameRuntime::IsOffline());
        EXPECT_FALSE(IsOpen("Main_Login_Select_Dialog"));
        PlayTo(2);
    });
    StartSettled();
    EXPECT_TRUE(RunUntil(IsAtHome));
    ExpectInStep(first, 2);
    EXPECT_EQ(Player().GetUserName(), "小主人");
}

TEST_F(Login, WithoutAServerTheGameIsPlayedAndGoesUpLater) {
    EarlierRun([] {
        List<bool> settled;
        VEventManager::Instance()->Listen<GameEvents::UserDataStableFromServer>(
            [&](auto& e) { settled.push_back(e.success); });
        SwitchServer(false);
        Start();
        EXPECT_TRUE(RunUntil(IsAtHome, 10));
        PlayTo(3);
        EXPECT_TRUE(RunUntil([&] { return !settled.empty(); }, 60));
        EXPECT_EQ(settled, List<bool>{false});
        EXPECT_FALSE(Ask<GameEvents::CheckNetworkAccessibleState>());
        EXPECT_TRUE(IsOpen("Main_No_Internet_Connect_Dialog"));
    });
    StartSettled();
    ExpectInStep(first, 3);
}

TEST_F(Login, WhoStartedWithoutANetworkGoesOnlineAtHomeOrWhenHeReturnsToTheApp) {
    for (const bool returns : {false, true})
        EarlierRun([returns] {
            SkipOpening();
            SwitchServer(false);
            StartSettled();
            ASSERT_TRUE(RunUntil([] { return Stage() == LoginStage::Offline; }, 100)) << "it has given up";
            SwitchServer(true);
            if (returns) Application::paused(true);
            if (returns) Application::paused(false);
            PlayTo(returns ? 5 : 3);
            EXPECT_TRUE(RunUntil([] { return Stage() == LoginStage::Online; }, returns ? 5 : 30));
            Settle();
            ExpectInStep(first, returns ? 5 : 3);
            EXPECT_FALSE(IsOpen(choice));
        });
}

TEST_F(Login, AServerThatRefusesLoginsIsAskedLessAndLess) {
    auto asked = std::make_shared<int>();
    Network().tamper = [asked](WebRequest& request) {
        if (!request.url.ends_with("/login")) return;
        request.status = 503;
        ++*asked;
    };
    StartSettled();
    World::Run(1800);
    const int inTheFirstHalfHour = std::exchange(*asked, 0);
    World::Run(1800);
    EXPECT_LT(*asked, inTheFirstHalfHour);
    EXPECT_LT(*asked, 40);
    Log::Info("logins: {0}, then {1}", inTheFirstHalfHour, *asked);
}

TEST_F(Login, AStartIsReportedOnceForEachPlayer) {
    EarlierRun([] { StartAndBind(3); });
    UseDevice("two");
    SkipOpening();
    Reported& reported = Reported::From(Device());
    auto refuseLogins = [](bool refuses) {
        Network().tamper = [refuses](WebRequest& request) {
            if (refuses && request.url.ends_with("/login")) request.status = 503;
        };
    };
    auto startsUntil = [&](LoginStage stage) {
        EXPECT_TRUE(RunUntil([stage] { return Stage() == stage; }, 300));
        Settle();
        return std::ranges::count(std::exchange(reported.records, {}), "game_start", &Reported::Record::name);
    };
    refuseLogins(true);
    StartSettled();
    EXPECT_EQ(startsUntil(LoginStage::Offline), 1);
    refuseLogins(false);
    EXPECT_EQ(startsUntil(LoginStage::Online), 0) << "it comes online later";
    refuseLogins(true);
    Send<GameEvents::StartLogin>();
    EXPECT_EQ(startsUntil(LoginStage::Offline), 0) << "a login after a good one fails";
    refuseLogins(false);
    EXPECT_EQ(startsUntil(LoginStage::Online), 0);
    SwitchTo(Number);
    EXPECT_EQ(startsUntil(LoginStage::Online), 1) << "another player";
    ExpectInStep(first, 3);
}

TEST_F(Login, TheTestersPanelTakesTheNetworkAwayAndGivesItBack) {
    using enum SDKManagerEvents::VelNetworkAccessibleState;
    StartSettled();
    Send(SDKManagerEvents::ChangeNetworkAccessibleState::Create(VYNetworkRestricted));
    EXPECT_TRUE(VGameRuntime::IsOffline());
    PlayTo(3);
    Settle();
    EXPECT_LT(LevelOnServer(first), 3);
    Send(SDKManagerEvents::ChangeNetworkAccessibleState::Create(VYNetworkAccessible));
    EXPECT_FALSE(VGameRuntime::IsOffline());
    PlayTo(4);
    Settle();
    ExpectInStep(first, 4);
}

// Such a save is one that somebody has put back by hand.
TEST_F(Login, ACloudSaveWithoutItsVersionsIsNotReplacedByANewOne) {
    EarlierRun([] {
        StartSettled();
        PlayTo(5);
    });
    const Json file = ParseJson(Server().accounts.File(first).value());
    Json withoutList = file, withoutAny = file;
    withoutList.erase("ver_map");
    withoutAny["ver_map"] = Json::object();
    withoutAny["data"].erase("_versionMap");
    for (const Json& left : {withoutList, withoutAny})
        EarlierRun([&left] {
            Server().accounts.SetFile(first, PrintJson(left));
            Files::Delete(VUserDataLogic::localFilePath() + Device().Id());
            Preferences.DeleteAll();
            StartSettled();
            ExpectInStep(first, 5);
        });
}

TEST_F(Login, WhoInstallsTheGameAnewIsOfferedHisAccount) {
    engine::dividesWork = true;  // as in a window
    UseDevice("phone");
    EarlierRun([] { StartAndBind(5); });
    std::filesystem::remove_all(Files::DataFolder());
    UseDevice("phone");
    Launch();  // into the film
    EXPECT_TRUE(RunUntil([] { return IsOpen("Main_Login_Select_Dialog"); }));
}

TEST_F(Login, AFirstLoginThatIsKilledOrUnansweredMakesOneAccount) {
    EarlierRun([] {  // the server has made the account; its reply is lost
        bool isAnswered = false;
        Network().tamper = [&](WebRequest& exchange) {
            isAnswered |= exchange.url.ends_with("/login");
            exchange.status = 0;
        };
        Launch();
        EXPECT_TRUE(RunUntil([&] { return isAnswered; }));
    });
    EarlierRun(Start);  // killed before any cloud save
    StartSettled();
    PlayTo(2);
    ExpectInStep(first, 2);
}

TEST_F(Login, TheReadyAccountCanBePlayedOn) {
    StartSettled();
    SwitchTo(standin::Server::ReadyMobile);
    World::Run(3);
    Shot("ready-account");
    ExpectInStep(OwnerOf(standin::Server::ReadyMobile), 6);
    EXPECT_FALSE(IsOpen("Main_Mobile_Code_Get_Dialog"));
    PlayTo(7);
    ExpectInStep(OwnerOf(standin::Server::ReadyMobile), 7);
}

TEST_F(Login, WhoBeganUnderALaterDateIsNoNewPlayerUntilThen) {
    auto turn = [](double days) { Clock::SetUtc(Clock::Utc().AddDays(days)); };
    turn(300);
    PlayOfflineTo(2);
    turn(-300);
    EarlierRun([] { StartSettled(); });
    turn(2);
    StartSettled();
    EXPECT_GE(Player().UserLocalLifeTimeDays(), 2);
}

TEST_F(Login, AGuestWhoseSessionHasEndedIsKnownByHisPhone) {
    EarlierRun([] {
        StartSettled();
        PlayTo(3);
    });
    Secrets.SetString("social.sessionToken", "unknown");
    StartSettled();
    PlayTo(4);
    ExpectInStep(first, 4);
}

TEST_F(Login, ASessionThatEndsDuringPlayIsRenewedToo) {
    StartSettled();
    PlayTo(2);
    Server().accounts.Unlink("token:" + Secrets.GetString("social.sessionToken"));
    PlayTo(3);
    Settle();
    EXPECT_EQ(Stage(), LoginStage::Online);
    ExpectInStep(first, 3);
}

TEST_F(Login, AServerThatRefusesEverySessionIsNotAskedWithoutEnd) {
    StartSettled();
    int logins = 0;
    Network().tamper = [&](WebRequest& exchange) {
        logins += exchange.url.ends_with("/v2/login/login");
        if (!exchange.url.ends_with("/save_file")) return;
        exchange.answer = R"({"err_code":"8"})";
        exchange.answerHeaders.clear();
    };
    PlayTo(2);
    World::Run(30);
    EXPECT_EQ(logins, 1);
    Network().tamper = {};
    World::Run(40);
    ExpectInStep(first, 2);
}

TEST_F(Login, ASessionThatTheServerHasEndedIsRenewedWithACode) {
    EarlierRun([] {
        SkipOpening();
        StartAndBind(3);
        Press("Main_Get_Reward_Dialog", "OnOK");
        Settle();
    });
    Server().accounts.Unlink("token:" + Secrets.GetString("social.sessionToken"));
    SkipOpening();
    StartSettled();
    PlayTo(5);
    EXPECT_EQ(LevelOnServer(first), 3);
    ASSERT_TRUE(RunUntil([] { return IsShown(GameUtils::Localization("TID_UI_SESSION_ENDED")); }))
        << VUIManager::DumpUIStack();
    Shot("session-ended");
    TapOn("手机登录");
    World::Run(1);
    VUIManager::OnBackKey();
    World::Run(1);
    Send<GameEvents::ShowPlayerCardDialog>();
    World::Run(1);
    EXPECT_FALSE(IsShown("你的进度很安全"));
    TapOn("手机登录");
    World::Run(1);
    SignIn(Number, "4321");
    EXPECT_TRUE(IsShown("登录失败，请稍后再试"));
    TapOn("确定");
    World::Run(1);
    SignIn(Number);
    Settle();
    EXPECT_EQ(Stage(), LoginStage::Online);
    ExpectInStep(first, 5);
}

TEST_F(Login, AFailedReconnectionIsToldAgain) {
    StartSettled();
    PlayTo(2);
    const std::string file = Server().accounts.File(first).value();
    Server().accounts.SetFile(first, Replace(file, R"("ver_map":{)", R"("ver_map":{"another-phone":900,)"));
    PlayTo(3);
    ASSERT_TRUE(IsShown("你的账号已在其他设备登录"));
    VUIManager::PushDialog<VGameDialogBase>("Main_No_Internet_Connect_Dialog");  // some news of the home
    World::Run(1);
    SwitchServer(false);
    TapOn("重新连接");
    World::Run(3);
    EXPECT_FALSE(IsShown("你的账号已在其他设备登录"));
    EXPECT_TRUE(RunUntil([] { return IsShown("你的账号已在其他设备登录"); }, 70));
    SwitchServer(true);
    World::Run(1);
    TapOn("重新连接");
    Settle();
    EXPECT_FALSE(IsOpen(choice)) << "the other phone has played nothing";
    EXPECT_EQ(Stage(), LoginStage::Online);
    PlayTo(4);
    ExpectInStep(first, 4);
}

TEST_F(Login, TheReplySetsGroupSwitchesAndPrivileges) {
    *Server().settings.loginExtras =
        ParseJson(R"({"abtest_group_id":3,"is_override_abtest_group":true,"iap_control":true,
        "game_config":{"privilege_account":"19900000002 - 19900000001"},
        "config_vals":{"min_version":"112","current_version":"113","qq_group_id":"77","wx_id":"_null","nickname_edit":"0",
                       "certification_enable_new":"1","certification_channels":"oppo, official","real_name_enable":"x"}})");
    List<bool> updates;
    VEventManager::Instance()->Listen<GameEvents::GameVersionUpdate>([&](auto& e) { updates.push_back(e.force); });
    Start();
    EXPECT_EQ(VGameRuntime::CurrentABTestGroup(), 3);
    EXPECT_EQ(updates, List<bool>{false});
    EXPECT_EQ(VGameConfig::QQ_GROUP_ID + VGameConfig::WX_PUBLIC_ID, "77nookly");
    EXPECT_EQ(VGameConfig::REARL_NAME_CERT_ENABLE_MODE, 1);
    EXPECT_FALSE(VGameRuntime::IsIAPEnabled() || VGameRuntime::NicknameEditEnabled());
    EXPECT_FALSE(VGameRuntime::CertificationEnabled()) << "the blank belongs to the channel's name";

    EXPECT_FALSE(VPrivilegeManager::HasPrivilege(VAccountPrivilege::OpenHouseReturn));
    Settle();
    SignIn(Number);
    EXPECT_TRUE(VPrivilegeManager::HasPrivilege(VAccountPrivilege::OpenHouseReturn));
    EXPECT_FALSE(VPrivilegeManager::HasPrivilege(VAccountPrivilege::OpenBattlePass));
}
