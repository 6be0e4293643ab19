// The event in which levels bring fruits, and orders are pressed of them.
#include "game/activities/juice/JuiceStationJuicer.h"
#include "game/activities/juice/JuiceStationOrderList.h"
#include "game/activities/juice/JuiceStationProgressBar.h"
#include "game/activities/juice/VJuiceActiveHelper.h"
#include "tests/game/activities/InOneEvent.h"
#include "tests/game/level/LiveLevel.h"

namespace {
using Helper = VJuiceActiveHelper;
constexpr const char *BUTTON = "Button-juice", *STATION = "Main_Juice_Station_Dialog";
constexpr int DAYS = 6, FRUITS = 45;

struct JuiceStation : InOneEvent {
    JuiceStation() : InOneEvent("collection_cooking", {2621, 2622}, DAYS, 1) { Meet(); }

    void HearOfIt() {  // in an earlier run
        EarlierRun([] {
            Arrive();
            ASSERT_TRUE(RunUntilOpen("Main_Juice_Station_Open_Dialog"));
            BackHome();
        });
    }
    static void Fetch(int glasses) {
        for (const char* color : {"red", "green", "blue"})
            Helper::JuiceActiveData().AddResource(color, glasses * FRUITS);
    }
    static bool Collect(int order) {
        auto isMade = std::make_shared<bool>();
        Send(JuiceActiveEvent::CollectOrder::Create(order, loose([isMade](bool made) { *isMade = made; })));
        return *isMade;
    }
    static void Make(int points) {
        Tap("OnClickMakeOrder");
        World::Run(0.4);
        Shot(Format("juice_makes_{0}", points));
        EXPECT_EQ(Helper::CurrentScore(), points);
    }
    static bool HasHead() { return VUIManager::GetTop()->object->FindBelow("HeadLight")->Active(); }
    static bool IsAtRest() { return !VUIManager::GetTop()->object->FindBelow("ClickBlocker")->Active(); }
};
}  // namespace

TEST_F(JuiceStation, APeriodFromItsFirstStoryToItsEnd) {
    EarlierRun([] {
        Arrive();
        ASSERT_TRUE(RunUntilOpen("Main_Juice_Station_Open_Dialog")) << VUIManager::DumpUIStack();
        LookAt("juice_open");
        BackHome();
        EXPECT_TRUE(Helper::IsJuiceOpen());
        EXPECT_EQ(Helper::JuiceActiveData().ResourceCount("red"), FRUITS);
        BeginLevel();
        EXPECT_EQ(LiveLevel::Play().extraMapData->juiceList.Count(), 3);
        for (int move = 0; move < 3; ++move) LiveLevel::MakeMove();
        const int apples = LiveLevel::Play().EraseStatisticsData.juiceElements.Get(Helper::ElementName::NORMAL_E);
        EndLevel();
        EXPECT_GE(Helper::JuiceActiveData().ResourceCount("red"), FRUITS + apples);
        EXPECT_GT(Helper::JuiceActiveData().ResourceCount("red") + Helper::JuiceActiveData().ResourceCount("green") +
                      Helper::JuiceActiveData().ResourceCount("blue"),
                  FRUITS);
        World::Run(0.5);
        Shot("juice_home");
        BackHome();
    });
    EarlierRun([] {
        ComeHome();
        PressAtHome(BUTTON);
        LookAt("juice_station");
        EXPECT_FALSE(HasHead()) << "the bar is empty";
        Make(1);
        ASSERT_TRUE(RunUntil(&IsAtRest, 8));
        EXPECT_TRUE(HasHead());
        Tap("OnClickMakeOrder");
        LookAt("juice_missing");
        EXPECT_EQ(Top(), "Main_Juice_Station_Point_Tip_Dialog");
        VUIManager::OnBackKey();
        World::Run(1);
        Tap("OnClickHelp");
        LookAt("juice_help");
        BackHome();
        Fetch(5);
        PressAtHome(BUTTON);
        LookAt("juice_full");
        const int64_t coins = Player().GetCoins();
        Make(4);
        ASSERT_TRUE(RunUntil(&IsAtRest, 8));
        Make(7);
        ASSERT_TRUE(RunUntil(&IsAtRest, 8));
        EXPECT_EQ(Player().GetCoins(), coins);
        Make(11);
        EXPECT_EQ(Player().GetCoins(), coins + 150) << "the first box, at once";
        ASSERT_TRUE(RunUntil([] { return Top() == "Main_Chest_Reward_Dialog"; }, 8));
        World::Run(1.5);
        LookAt("juice_box");
        Tap("OnClose");
        ASSERT_TRUE(RunUntil(&IsAtRest, 8));
        LookAt("juice_after");
        BackHome();
        EXPECT_EQ(Player().GetCoins(), coins + 150);
    });
    ChangePhone([] {
        EXPECT_TRUE(Helper::IsJuiceOpen());
        EXPECT_EQ(Helper::CurrentScore(), 11);
        EXPECT_FALSE(Collect(0)) << "it was made";
        EXPECT_TRUE(Logged("重复的订单"));
        PassDays(DAYS);
        EXPECT_FALSE(Helper::IsJuiceOpen());
        PassDays(1);
        World::Run(2);
        EXPECT_EQ(Helper::CurrentScore(), 0) << "the next period";
        EXPECT_EQ(Helper::JuiceActiveData().ResourceCount("blue"), 0);
    });
}

TEST_F(JuiceStation, EachPeriodIsToldAlsoWhenItsRowHasHadItsTurn) {
    for (int period = 0; period < 3; ++period)
        EarlierRun([&] {
            if (period > 0) OnTheCalendar::Skip((DAYS + 1) * 86400);
            Arrive();
            EXPECT_TRUE(RunUntilOpen("Main_Juice_Station_Open_Dialog")) << period << VUIManager::DumpUIStack();
        });
}

TEST_F(JuiceStation, WhoIsInvitedReadsThatItHasEndedMeanwhile) {
    constexpr const char* invitation = "Main_Juice_Station_Open_Dialog";
    Arrive();
    ASSERT_TRUE(RunUntilOpen(invitation)) << VUIManager::DumpUIStack();
    OnTheCalendar::Skip(DAYS * 86400);
    ASSERT_TRUE(RunUntil([] { return !VUIManager::FindDialogByName(invitation); }, 5));
    World::Run(0.3);
    EXPECT_TRUE(IsShown("活动已结束"));
}

TEST_F(JuiceStation, FruitsThatTheHomeHasNotShownGoWithTheirPeriod) {
    HearOfIt();
    ComeHome();
    Helper::AddLastCollectElements({{Helper::ElementName::NORMAL_E, 3}});  // won in a level that outlasts the period
    PassDays(DAYS + 1);
    World::Run(2);
    EXPECT_EQ(Helper::JuiceActiveData().RecentEventId(), 2622);
    EXPECT_FALSE(Helper::HasLastCollectElements());
}

TEST_F(JuiceStation, ARefusedOrderCostsNothingAndTwoBoxesArePaidAtOnce) {
    ComeHome();
    Fetch(1);
    EXPECT_FALSE(Collect(5)) << "it takes two glasses of each";
    EXPECT_TRUE(Logged("dont enough create order"));
    EXPECT_EQ(Helper::JuiceActiveData().ResourceCount("green"), FRUITS);
    Fetch(80);
    const int64_t coins = Player().GetCoins(), gems = Player().GetGems();
    const int orders = Helper::Menu().orders.Count();
    for (int order = orders - 1; order >= 0; --order) EXPECT_TRUE(Collect(order));
    EXPECT_TRUE(Helper::IsJuiceActivityFinished());
    EXPECT_EQ(Helper::CurrentScore(), Helper::Menu().TotalScore());
    EXPECT_EQ(Player().GetCoins(), coins + 150);
    EXPECT_EQ(Player().GetGems(), gems + 20 + 25);
}

TEST_F(JuiceStation, TheOrderThatHeChoosesIsMadeAndABoxTellsWhatItHolds) {
    HearOfIt();
    ComeHome();
    Fetch(5);
    PressAtHome(BUTTON);
    ASSERT_EQ(Top(), STATION);
    const auto orders = VUIManager::GetTop()->object->GetBelow<JuiceActiveOrderItem>();
    ASSERT_GT(orders.Count(), 1);
    const JuiceOrder chosen = orders[1]->order;
    TapOn(orders[1]->object);
    World::Run(0.5);
    Make(chosen.rewardCount);
    EXPECT_TRUE(Helper::JuiceActiveData().IsCollected(chosen.id));
    const auto juicers = VUIManager::GetTop()->object->GetBelow<JuiceStationJuicer>();
    const auto& juices = Helper::Menu().juices;
    ASSERT_EQ(juicers.Count(), juices.Count());
    for (int i = 0; i < juices.Count(); ++i)
        EXPECT_EQ(juicers[i]->object->FindBelow<Text>("TotalNum")->text,
                  std::to_string(Helper::JuiceActiveData().ResourceCount(juices[i].type)));
    ASSERT_TRUE(RunUntil(&IsAtRest, 8));
    TapOn(VUIManager::GetTop()->object->GetBelow<JuiceStationRewardBox>()[0]->object);
    World::Run(0.5);
    LookAt("juice_box_holds");
    EXPECT_TRUE(IsShown("x150"));
}

TEST_F(JuiceStation, OrdersCanStillBeMadeByWhoIsThereAtTheEnd) {
    HearOfIt();
    ComeHome();
    Fetch(1);
    OnTheCalendar::PassDays(DAYS - 1);
    BackHome();
    PressAtHome(BUTTON);
    ASSERT_EQ(Top(), STATION);
    OnTheCalendar::RunOverMidnight();
    EXPECT_FALSE(Helper::IsJuiceOpen());
    ASSERT_EQ(Top(), STATION) << VUIManager::DumpUIStack();
    Make(1);
    ASSERT_TRUE(RunUntil(&IsAtRest, 8));
    VUIManager::OnBackKey();
    World::Run(1);
    EXPECT_EQ(Top(), "Common_Message_text_Dialog") << "nothing leads back";
    LookAt("juice_leave");
    TapOn("返回");
    World::Run(1);
    EXPECT_EQ(Top(), STATION);
    OnTheCalendar::RunOverMidnight();
    EXPECT_NE(Top(), STATION) << "the next period has other orders";
}

TEST_F(JuiceStation, TheEndIsToldToWhoLeavesTheStation) {
    HearOfIt();
    ComeHome();
    OnTheCalendar::PassDays(DAYS - 1);
    OnTheCalendar::RunOverMidnight();
    World::Run(3);
    EXPECT_FALSE(Helper::IsJuiceOpen());
    EXPECT_TRUE(Helper::NeedPlayEndStory());
    Send<GameEvents::CloseJuiceStationDialog>();
    World::Run(2);
    PassTheStory();
    ASSERT_TRUE(RunUntil([] { return Top() == "Main_Juice_Station_Finish_Dialog"; }, 10)) << VUIManager::DumpUIStack();
    World::Run(1);
    LookAt("juice_finish");
}
