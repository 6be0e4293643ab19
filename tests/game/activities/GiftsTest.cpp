#include "engine/scene/Application.h"
#include "engine/ui/InputField.h"
#include "game/activities/cooperation/VCityActivityLogic.h"
#include "game/activities/gifts/VPlayerBackLogic.h"
#include "game/tables/defs/VTableActivityCooperation.h"
#include "game/ui/VUIManager.h"
#include "tests/game/activities/OnTheCalendar.h"
#include "tests/game/home/Homes.h"
#include "tests/game/shell/OnHomeScreen.h"
#include "tests/game/shell/Pop.h"

namespace {
struct GiftCodes : OnTheCalendar {
    void StartAndListen() {
        Start();
        ASSERT_TRUE(RunUntil([] { return !VUIManager::HasLoginUI(); }));
        VEventManager::Instance()->Listen<GameEvents::PromptShowTip>([this](auto& e) { lastTip = e.text; });
    }
    static int64_t Redeem(const std::string& typed) {  // the coins that he gets
        const int64_t before = Player().GetCoins();
        auto dialog = VUIManager::PushDialog<VGameDialogBase>("Main_Gift_Code_Dialog");
        dialog->object->GetBelow<InputField>()[0]->Set(typed);
        dialog->object->Call("OnClickRedeem");
        World::Run(0.3);
        VUIManager::PopDialog(VUIManager::GetTop());
        return Player().GetCoins() - before;
    }
    std::string lastTip;
};

struct ComingBack : OnTheCalendar {};

struct GiftDialogs : OnHomeScreen {};
}  // namespace

TEST_F(GiftCodes, ACodeWorksOnce) {
    StartAndListen();
    EXPECT_EQ(Redeem("noo-k ly"), 500);
    const std::pair<const char*, const char*> refused[] = {{"NOOKLY", "你已经使用过这个兑换码"},
                                                           {"WELCOME", "你已经使用过这个兑换码"},
                                                           {"LASTYEAR", "兑换码已过期"},
                                                           {"GUESS", "请输入正确的兑换码"}};
    for (auto [code, tip] : refused) {
        EXPECT_EQ(Redeem(code), 0) << code;
        EXPECT_EQ(std::exchange(lastTip, ""), tip);
    }
}

TEST_F(GiftCodes, OneMadeForASinglePlayerIsGoneAfterThat) {
    UseDevice("of the quicker one");
    EarlierRun([this] {
        StartAndListen();
        Redeem("ONLYME");
        EXPECT_EQ(lastTip, "");
    });
    UseDevice("of the slower one");
    StartAndListen();
    Redeem("ONLYME");
    EXPECT_EQ(lastTip, "兑换码已被使用");
}

TEST_F(GiftCodes, OneWhoseAnswerWasLostIsGrantedAtTheNextTry) {
    StartAndListen();
    Network().tamper = [](WebRequest& request) {
        if (request.url.ends_with("/redeem_verify")) request.status = 0;
    };
    EXPECT_EQ(Redeem("NOOKLY"), 0);
    Network().tamper = nullptr;
    EXPECT_EQ(Redeem("NOOKLY"), 500);
}

TEST_F(GiftCodes, OneOfASeasonThatThePhoneDoesNotKnowYetWaitsForIt) {
    constexpr int shells = 2899;
    (*Server().settings.redeemCodes)["SPRING"] = {
        {"group_id", "spring"}, {"rewards", {{{"id", 1}, {"count", 50}}, {{"id", shells}, {"count", 200}}}}};
    StartAndListen();
    EXPECT_EQ(Redeem("SPRING"), 0);
    EXPECT_EQ(lastTip, "请更新游戏后领取");
    (*Server().settings.redeemCodes)["SPRING"]["overdue"] = true;
    Put(VTableManager::GetItem(), {{{"ID_ID", std::to_string(shells)},
                                    {"ID_TYPE", "festival_currency"},
                                    {"ID_TYPE_PARAM", "spring"},
                                    {"ID_ICON", "shell"}}});
    EXPECT_EQ(Redeem("SPRING"), 50);
    EXPECT_EQ(Player().GetFestivalCurrencys("spring"), 200);
}

// Before the login ends nobody knows how long he was away.
TEST_F(ComingBack, IsWelcomedAlsoWhenTheNetworkComesLater) {
    PlayUntil(12);
    Skip(40 * 86400);
    SwitchServer(false);
    Start();
    World::Run(20);
    CloseAll();
    SwitchServer(true);
    EXPECT_TRUE(RunUntil([] { return IsOpen("Main_Player_Back_Dialog"); }, 120)) << VUIManager::DumpUIStack();
}

TEST_F(GiftDialogs, APlayerWhoComesBackGetsHisGiftOnce) {
    AddLogic<VPlayerBackLogic>();
    Enter();
    user->isRegressUser = true;
    const int64_t gems = user->GetGems();
    ASSERT_TRUE(Pop(VPopEvent::regress_reward));
    LookAt("player_back");
    Tap("OnClose");
    World::Run(2);
    EXPECT_EQ(user->GetGems(), gems + 10);
    EXPECT_FALSE(Pop(VPopEvent::regress_reward));
}

TEST_F(GiftDialogs, CodesAreTypedInADialogOfTheirOwn) {
    Enter();
    Open("Main_Gift_Code_Dialog");
    LookAt("gift_code");
}

TEST_F(GiftDialogs, ACampaignShowsOnceADayAndOpensOnlyWebPages) {
    auto opened = std::make_shared<List<std::string>>();
    Application::openUrl = loose([opened](const std::string& url) { opened->push_back(url); });
    Put(VTableManager::GetActivityCooperation(), {{{"ID_ID", "1"},
                                                   {"ID_ACTIVITY_BEGINNING_YEAR", "2020"},
                                                   {"ID_ACTIVITY_BEGINNING_MONTH", "1"},
                                                   {"ID_ACTIVITY_BEGINNING_DAY", "1"},
                                                   {"ID_ACTIVITY_ENDING_YEAR", "2037"},
                                                   {"ID_ACTIVITY_ENDING_MONTH", "1"},
                                                   {"ID_ACTIVITY_ENDING_DAY", "1"},
                                                   {"ID_POP_DIALOG_LEVEL", "15"},
                                                   {"ID_POP_DIALOG_NUM", "1"},
                                                   {"ID_POP_DIALOG_DATA", "activity_cooperation"},
                                                   {"ID_POP_DIALOG_NAME", "Main_City_Activity_Dialog"},
                                                   {"ID_URL", "https://example.com/campaign"}}});
    AddLogic<VCityActivityLogic>();
    Enter(15);
    ASSERT_TRUE(Pop(VPopEvent::activity_cooperation));
    LookAt("campaign");
    Tap("OpenURL");
    Tap(CloseButton());
    EXPECT_FALSE(Pop(VPopEvent::activity_cooperation));

    OnTheCalendar::PassDays(1);
    Put(VTableManager::GetActivityCooperation(), {{{"ID_ID", "1"}, {"ID_URL", "file:///etc/passwd"}}});
    ASSERT_TRUE(Pop(VPopEvent::activity_cooperation));
    Settle();
    Tap("OpenURL");
    EXPECT_EQ(*opened, List<std::string>{"https://example.com/campaign"});
}
