// The event in which won levels bake cakes, and groups of them are worth a chest.
#include "game/activities/VActivityLogic.h"
#include "game/activities/bakecake/VBakeCakeHelper.h"
#include "game/activities/bakecake/VBakeCakeLogic.h"
#include "game/activities/bakecake/VBakeCakePoolHelper.h"
#include "game/playerdata/EnergyData.h"
#include "game/runtime/VGameRuntime.h"
#include "game/tables/VGameTableTools.h"
#include "tests/game/activities/InOneEvent.h"
#include "tests/game/activities/Periods.h"
#include "tests/game/home/Homes.h"
#include "tests/game/level/LiveLevel.h"
#include "tests/game/playerdata/LivePlayer.h"

namespace {
using Helper = VBakeCakeHelper;
using Pool = VBakeCakePoolHelper;
constexpr const char *BUTTON = "Button-bakeCake", *BAKERY = "Main_Bake_Cake_Dialog";
constexpr const char* ROCKETS_BEFORE = "test_rockets";
constexpr int DAYS = 7, EVENT = 2611, NEXT_EVENT = 2612, CUPCAKE = 1, COOKIE = 2, PANCAKES = 3;

struct BakeCakePeriod : InOneEvent {
    BakeCakePeriod() : InOneEvent("bake_cake", {EVENT, NEXT_EVENT}, DAYS, DAYS) { Meet(); }

    static void Collect(int cakeId) { Send(BakeCakeEvents::CollectCake::Create(cakeId, "test")); }
    static int Rockets() { return Player().m3UserData->GetBoosterCount("pre_line_erase"); }
    static int Cakes() { return Helper::EventData()->TotalCakeNum(); }
    // Fills the pot as pieces with forks would.
    static void WinWithForks() {
        BeginLevel();
        ASSERT_GT(LiveLevel::Play().extraMapData->BakeCakeId, 0);
        for (int fork = 0; fork < VGameRuntime::GameConfig()->BakeCakeKnifeNum; ++fork) {
            LiveLevel::Play().increaseBakeCakeFork();
            Send(BakeCakeEvents::eraseBakeCakeFork::Create(nullptr));
            World::Run(0.7);
        }
        Shot("bake_cake_pot");
        EndLevel();
    }
};
}  // namespace

TEST_F(BakeCakePeriod, APeriodFromItsFirstStoryToTheEnergyAtItsEnd) {
    EarlierRun([] {
        Arrive();
        ASSERT_TRUE(RunUntilOpen("Main_Bake_Cake_Start_Dialog")) << VUIManager::DumpUIStack();
        LookAt("bake_cake_start");
        EXPECT_TRUE(Helper::IsEventRunning());
        BackHome();
        WinWithForks();
        EXPECT_EQ(Cakes(), 1);
        BackHome();
        Collect(CUPCAKE);
        Collect(COOKIE);
        Collect(PANCAKES);
        Shot("bake_cake_home");
        Helper::ShowBakeCakeReward(COOKIE, {});
        World::Run(1);
        EXPECT_EQ(VUIManager::GetTop()->object->FindBelow<Image>("CakeImg")->sprite, "Event/bake_cake/UI/cookie");
        BackHome();
        EXPECT_EQ(Cakes(), 4);
        Preferences.SetInt(ROCKETS_BEFORE, Rockets());
        Preferences.Save();
        World::Run(0.1);
    });
    EarlierRun([] {
        Start();
        const int rockets = Preferences.GetInt(ROCKETS_BEFORE);
        ASSERT_TRUE(RunUntilOpen("Main_Chest_Reward_Dialog")) << "the bakery opens by itself, as a group is full";
        World::Run(1);
        LookAt("bake_cake_chest");
        EXPECT_EQ(Rockets(), rockets + 1);
        Tap("OnClose");
        World::Run(1);
        EXPECT_EQ(Cakes(), 2);
        EXPECT_EQ(Helper::EventData()->ChestCount(), 1);
        LookAt("bake_cake_dialog");
        Tap("OnHelp");
        World::Run(1);
        LookAt("bake_cake_help");
        BackHome();
        EXPECT_EQ(Rockets(), rockets + 1);
        World::Run(3);  // what was won lands first
        EXPECT_FALSE(VUIManager::GetTop()->object->FindBelow(BUTTON)->FindBelow("redPoint")->Active());
        PressAtHome(BUTTON);
        Shot("bake_cake_new");
        World::Run(4);
        EXPECT_EQ(Top(), BAKERY) << "a chest is paid once";
        BackHome();
    });
    ChangePhone([] {
        EXPECT_TRUE(Helper::IsEventRunning());
        EXPECT_EQ(Cakes(), 2);
        BackHome();
        PassDays(DAYS);
        EXPECT_TRUE(Helper::IsEventClose() && Helper::CheckCanSettlement());
        const int64_t energy = std::max<int64_t>(Player().energyData->unlimitedEnergyRemainingTime(), 0);
        const int forCakes = Helper::EnergyForCakes();
        Send(GameEvents::CheckTriggerEventStory::Create(Helper::ActivityTag));
        World::Run(2);
        PassTheStory();
        ASSERT_TRUE(RunUntil([] { return Top() == "Main_Bake_Cake_Finish_Dialog"; }, 10)) << VUIManager::DumpUIStack();
        World::Run(1);
        LookAt("bake_cake_finish");
        EXPECT_EQ(Cakes(), 0);
        constexpr int passedMeanwhile = 20;
        EXPECT_GE(Player().energyData->unlimitedEnergyRemainingTime(), energy + forCakes - passedMeanwhile);
        Tap("OnClose");
        BackHome();
        PassDays(DAYS);
        World::Run(2);
        EXPECT_EQ(Helper::CurrentEventId(), NEXT_EVENT);
    });
}

TEST_F(BakeCakePeriod, WhatTheLastLevelHasBakedIsNotShownAgainAtTheNextStart) {
    EarlierRun([] {
        Arrive();
        ASSERT_TRUE(RunUntilOpen("Main_Bake_Cake_Start_Dialog"));
        BackHome();
        WinWithForks();
        BackHome();
        EXPECT_TRUE(Helper::EventData()->IsLastCakeShown());
    });
    Start();
    ASSERT_GT(Helper::EventData()->LastCakeId(), 0);
    EXPECT_FALSE(RunUntil(
        [] {
            const auto home = VUIManager::FindDialogByName("Main_Dialog");
            const auto button = home ? home->object->FindBelow(BUTTON) : nullptr;
            return button && button->FindBelow("AfterLevelAnimationObject")->Active();
        },
        15));
}

TEST_F(BakeCakePeriod, AFullGroupBecomesAChestThoughThePeriodEndsMeanwhile) {
    EarlierRun([] {
        Arrive();
        ASSERT_TRUE(RunUntilOpen("Main_Bake_Cake_Start_Dialog"));
        BackHome();
    });
    ComeHome();
    PassDays(DAYS - 1);
    BackHome();
    for (int cake : {CUPCAKE, COOKIE, PANCAKES}) Collect(cake);
    const int rockets = Rockets();
    Send<BakeCakeEvents::OpenBakeCakeDialog>();
    World::Run(0.1);
    ASSERT_EQ(Top(), BAKERY);
    OnTheCalendar::RunOverMidnight();
    EXPECT_TRUE(Helper::IsEventClose());
    EXPECT_TRUE(RunUntil([] { return Top() == "Main_Chest_Reward_Dialog"; }, 8)) << VUIManager::DumpUIStack();
    EXPECT_EQ(Rockets(), rockets + 1);
    World::Run(1);
    Tap("OnClose");
    World::Run(1);
    LookAt("bake_cake_after_its_end");
}

TEST_F(BakeCakePeriod, WhoseEndNobodyCanTellAnyMorePaysAsTheNextOneBegins) {
    Arrive();
    ASSERT_TRUE(RunUntilOpen("Main_Bake_Cake_Start_Dialog"));
    BackHome();
    for (int cake : {CUPCAKE, COOKIE, PANCAKES, CUPCAKE}) Collect(cake);
    Put(VTableManager::GetStory(), {{{"ID_ID", Helper::EndStory()->Id}, {"ID_TRIGGER", "0"}}});
    VGameTableTools::Reset();
    PassDays(DAYS);
    EXPECT_EQ(Cakes(), 4);
    const int rockets = Rockets();
    const int64_t energy = std::max<int64_t>(Player().energyData->unlimitedEnergyRemainingTime(), 0);
    PassDays(DAYS);
    World::Run(2);
    EXPECT_EQ(Helper::CurrentEventId(), NEXT_EVENT);
    EXPECT_EQ(Cakes(), 0);
    EXPECT_EQ(Rockets(), rockets + 1) << "a full group is a chest";
    EXPECT_GT(Player().energyData->unlimitedEnergyRemainingTime(), energy);
}

struct BakeCakePool : LivePlayer {
    BakeCakePool() {
        Helper::EventData()->Open(EventState::Open, true, {.UniqueId = 5, .EventId = EVENT});
        Pool::InitPool();
    }
    static std::string Drawable() {
        std::string ids;
        for (auto& [cake, left] : Helper::EventData()->CakePool())
            if (left > 0) ids += std::to_string(cake) + " ";
        return ids;
    }
    static void Deliver(int cakeId) {
        Helper::EventData()->PassLevel();
        Pool::UpdateCakePool(false);
        Pool::TakeCake(cakeId);
    }
};

TEST_F(BakeCakePool, CakesJoinItWithTheLevelsAndAllOfThemWhenNothingElseIsLeft) {
    EXPECT_EQ(Drawable(), "1 2 ");
    Deliver(CUPCAKE);
    EXPECT_EQ(Drawable(), "1 2 ");
    Deliver(CUPCAKE);
    EXPECT_EQ(Drawable(), "1 2 3 4 5 ");

    Pool::FillAnew();
    for (int i = 0; i < 4; ++i)
        for (int cake : {CUPCAKE, COOKIE}) Pool::TakeCake(cake);
    EXPECT_EQ(Drawable(), "3 4 5 6 7 8 ");
    Pool::DumpPick();
    EXPECT_TRUE(Pool::IsPoolEmpty());
    EXPECT_EQ(Pool::PickCake(), 0);
    Pool::FillAnew();
    EXPECT_EQ(Drawable(), "1 2 ");
}

TEST_F(BakeCakePool, CakesAreExchangedInWholeGroups) {
    VBakeCakeEventData& cakes = *Helper::EventData();
    auto tea = VTableManager::GetBakeCakeByID(1);
    const auto ignore = [](int, int) {};
    EXPECT_EQ(cakes.GetExchangeCount(tea), -1);
    cakes.ReceiveCake(CUPCAKE, 3);
    cakes.ReceiveCake(COOKIE, 2);
    EXPECT_TRUE(cakes.HaveBrandNew());
    EXPECT_EQ(cakes.GetCakeData(CUPCAKE)->OldCount, -1);
    EXPECT_EQ(cakes.GetExchangeCount(tea), 2);
    EXPECT_FALSE(cakes.ExchangeCakeForChest(tea, 3, loose(ignore)));
    EXPECT_TRUE(cakes.ExchangeCakeForChest(tea, 2, loose(ignore)));
    EXPECT_EQ(cakes.GetCakeCount(CUPCAKE), 1);
    EXPECT_EQ(cakes.ChestCount(), 2);
    cakes.Open(EventState::Open, true, {.UniqueId = 6, .EventId = EVENT});
    EXPECT_FALSE(cakes.HaveBrandNew()) << "nothing is new in a new period";
    EXPECT_EQ(cakes.TotalCakeNum(), 0);
}

TEST_F(BakeCakePool, TheRetiredPeriodIsSettledByAStoryOfItsOwnKind) {
    const auto story = [](const char* id, const char* timing) {
        return Cells{{"ID_ID", id}, {"ID_TRIGGER", "24"}, {"ID_TRIGGER_PARA", "216"}, {"ID_TRIGGER_2PARA", timing}};
    };
    Fill(VTableManager::GetEvent(), {{{"ID_ID", "216"}}});
    Fill(VTableManager::GetStory(), {story("old_begin", "1"), story("old_end", "2")});
    LogInToEmptyCalendar();
    Add<VActivityLogic>();
    VBakeCakeEventData& cakes = *Helper::EventData();
    cakes.Open(EventState::Open, true, {.UniqueId = 7, .EventId = Helper::DiscardEventId});
    cakes.ReceiveCake(CUPCAKE, 3);
    cakes.Close();
    EXPECT_FALSE(Helper::IsShowCloseStory(false)) << "its beginning was never told";
    user->SetStoryPassed("old_begin", 0, true);
    EXPECT_TRUE(Helper::IsShowCloseStory(false));

    Add<VBakeCakeLogic>();
    user->SetStoryPassed("old_end", 0, true);  // and the game was killed before its dialog came
    Send(PopDialogEvents::PopEnterOrExitCondition::Create(VPopCondition::logged_in, true));
    EXPECT_FALSE(user->IsStoryPassed("old_end")) << "it comes again while cakes are left";
    for (int twice = 0; twice < 2; ++twice) Send(BakeCakeEvents::BakeCakeSettlement::Create("old_end"));
    EXPECT_EQ(cakes.TotalCakeNum(), 0);
    EXPECT_EQ(user->energyData->unlimitedEnergyRemainingTime(),
              3 * VGameRuntime::GameConfig()->BakeCakeFinishRewardTimes);
    EXPECT_FALSE(Helper::IsDiscardEventSettlement());
}
