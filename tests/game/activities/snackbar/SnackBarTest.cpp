// The event in which levels bring materials, and dishes are cooked of them.
#include "game/activities/snackbar/VSnackBarHelper.h"
#include "game/activities/snackbar/VSnackRecipeItem.h"
#include "tests/game/activities/InOneEvent.h"
#include "tests/game/playerdata/LivePlayer.h"

namespace {
using Helper = VSnackBarHelper;
constexpr const char *BUTTON = "Button-Snack-Bar", *BAR = "Main_Snack_Bar_Dialog";
constexpr int DAYS = 7, MATERIALS = 5, SALAD = 1, SANDWICH = 2;

struct SnackBarPeriod : InOneEvent {
    SnackBarPeriod() : InOneEvent("snack_bar", {2601, 2602}, DAYS, DAYS) { Meet(); }

    static int Stock() {
        int sum = 0;
        for (auto& [id, count] : Helper::EventData()->GetMaterialCopy()) sum += count;
        return sum;
    }
    static void Fetch(int each) {
        for (int id = 1; id <= MATERIALS; ++id) Helper::CollectRecipeMaterial(id, each, "test");
    }
    static void TapRecipe(int id) {
        for (auto& item : VUIManager::GetTop()->object->GetBelow<VSnackRecipeItem>())
            if (item->Recipe->Id == id) TapOn(item->object);
    }
    static void Cook(int id) {
        TapRecipe(id);
        World::Run(1.9);
        Shot(Format("snack_bar_cooks_{0}", id));
        ASSERT_TRUE(RunUntil([] { return Top() == "Main_Snack_Bar_Show_Dialog"; }, 4));
        World::Run(1);
        LookAt("snack_bar_dish");
        VUIManager::OnBackKey();
        World::Run(1);
        EXPECT_EQ(Top(), "Main_Snack_Bar_Show_Dialog") << "the back key would hide what came";
        TapOn(ButtonOf(VUIManager::GetTop()->object, "OnClose"));
        World::Run(0.25);
    }
};
}  // namespace

TEST_F(SnackBarPeriod, APeriodFromItsFirstVisitToItsEnd) {
    EarlierRun([] {
        Arrive();
        ASSERT_TRUE(RunUntilOpen("Main_Snack_Bar_Begin_Dialog"));
        LookAt("snack_bar_begin");
        Tap("OnOpen");
        World::Run(1);
        LookAt("snack_bar_help");
        EXPECT_EQ(Top(), "Main_Snack_Bar_Help_Dialog");
        VUIManager::OnBackKey();
        World::Run(1);
        LookAt("snack_bar_empty");
        EXPECT_TRUE(IsShown("过关带回食材"));
        TapRecipe(SALAD);
        World::Run(1);
        LookAt("snack_bar_tips");
        EXPECT_EQ(Top(), "Main_Snack_Bar_Collect_Tips_Dialog");
        BackHome();
        WinLevel();
        BackHome();
        const int afterOne = Stock();
        EXPECT_TRUE(afterOne == 2 || afterOne == 3) << afterOne;
        WinLevel();
        BackHome();
        EXPECT_GT(Stock(), afterOne);
        Fetch(4);
        Shot("snack_bar_home");
        Preferences.SetInt("test_stock", Stock());
        Preferences.Save();
        World::Run(1);
    });
    EarlierRun([] {
        Arrive();
        ASSERT_TRUE(RunUntilOpen("Main_Snack_Bar_Remind_Dialog")) << "all that the day's target takes is there";
        LookAt("snack_bar_remind");
        EXPECT_EQ(Stock(), Preferences.GetInt("test_stock"));
        Tap("OnPlay");
        World::Run(1);
        LookAt("snack_bar_full");
        const int64_t coins = Player().GetCoins();
        Cook(SALAD);
        EXPECT_EQ(Player().GetCoins(), coins + 60);
        Cook(SANDWICH);
        EXPECT_EQ(Player().GetCoins(), coins + 60 + 80 + 150) << "with the day's chest";
        ASSERT_TRUE(RunUntil([] { return Top() == "Main_Chest_Reward_Dialog"; }, 3));
        World::Run(1.5);
        LookAt("snack_bar_target");
        Tap("OnClose");
        World::Run(2);
        LookAt("snack_bar_closed");
        EXPECT_FALSE(Helper::IsShopOpen());
        TapRecipe(SALAD);
        World::Run(1);
        EXPECT_EQ(Top(), BAR) << "it is closed for today";
        BackHome();
        EXPECT_EQ(Player().GetCoins(), coins + 60 + 80 + 150);
        Shot("snack_bar_home_closed");
    });
    ChangePhone([] {
        EXPECT_TRUE(Helper::IsEventRunning());
        EXPECT_FALSE(Helper::IsShopOpen());
        EXPECT_EQ(Helper::EventData()->TodayFoodCount(), 2);
        PassDays(1);
        EXPECT_TRUE(Helper::IsShopOpen());
        EXPECT_EQ(Helper::CookLimit(), 3) << "the next day's target is higher";
        const int stock = Stock();
        PassDays(DAYS - 1);
        EXPECT_TRUE(Helper::IsEventClose() && Helper::EventData()->IsRealClose());
        EXPECT_EQ(Stock(), stock);
        PassDays(DAYS);
        EXPECT_TRUE(Helper::IsShopOpen());
        EXPECT_EQ(Stock(), 0) << "a period begins with nothing";
        EXPECT_EQ(Helper::CookLimit(), 2);
    });
}

TEST_F(SnackBarPeriod, PromisesABetterChestOnlyWhenOneFollows) {
    constexpr int DAYS_OF_RISE = 2;
    ComeHome();
    Preferences.SetInt(Helper::HelpPopKey, 1);
    for (int day = 1; day < DAYS - 1; ++day) {
        SCOPED_TRACE(day);
        CloseAll();
        Send<SnackBarEvents::OpenDialog>();
        World::Run(1);
        const bool rises = day <= DAYS_OF_RISE;
        EXPECT_EQ(IsShown("达成后，明天奖励升级"), rises);
        const int target = Helper::CookLimit();
        Helper::EventData()->Upgrade();
        PassDays(1);
        EXPECT_EQ(Helper::CookLimit() > target, rises);
    }
}

TEST_F(SnackBarPeriod, AWrongDateDoesNotKeepItClosedUntilThatDate) {
    constexpr int daysAhead = 4;
    const auto cookAll = [] {
        while (Helper::IsShopOpen()) Helper::EventData()->CountFood();
    };
    EarlierRun([] { ComeHome(); });
    SwitchServer(false);
    Clock::SetUtc(Clock::Utc().AddDays(daysAhead));
    EarlierRun([&] {
        ComeHome();
        ASSERT_TRUE(Helper::IsShopOpen());
        cookAll();
    });
    SwitchServer(true);
    Clock::SetUtc(Clock::Utc().AddDays(-daysAhead));
    ComeHome();
    cookAll();
    PassDays(1);
    EXPECT_TRUE(Helper::IsShopOpen());
}

TEST_F(SnackBarPeriod, WhatIsCookedCountsOnceHoweverTheBarIsLeft) {
    ComeHome();
    Fetch(5);
    PressAtHome(BUTTON);
    VUIManager::OnBackKey();  // the help
    World::Run(1);
    const int64_t coins = Player().GetCoins();
    Cook(SALAD);
    Cook(SANDWICH);
    ASSERT_EQ(Top(), BAR);
    VUIManager::PopDialog(std::string(BAR));  // in the half second before the chest
    World::Run(4);
    EXPECT_EQ(Top(), "Main_Dialog");
    EXPECT_EQ(Player().GetCoins(), coins + 290);
    EXPECT_TRUE(IsShown(std::to_string(coins + 290))) << "its counter goes on";
}

TEST_F(SnackBarPeriod, AnOpenBarOpensAgainAtMidnightAndClosesWithItsPeriod) {
    ComeHome();
    Fetch(5);
    PressAtHome(BUTTON);
    VUIManager::OnBackKey();
    World::Run(1);
    Cook(SALAD);
    Cook(SANDWICH);
    ASSERT_TRUE(RunUntil([] { return Top() == "Main_Chest_Reward_Dialog"; }, 3));
    World::Run(1.5);
    Tap("OnClose");
    World::Run(2);
    const auto sign = VUIManager::GetTop()->object->FindBelow("CloseTag");
    EXPECT_TRUE(sign->Active());
    OnTheCalendar::RunOverMidnight();
    EXPECT_FALSE(sign->Active());
    Cook(SALAD);
    PassDays(DAYS);
    EXPECT_FALSE(IsOpen(BAR));
}

struct SnackBarStock : LivePlayer {
    SnackBarStock() {
        Helper::EventData()->Open(EventState::Open, true, {.UniqueId = 5, .EventId = 2601});
        const_cast<int&>(Helper::SnackBarCfg()->CookLimit[0]) = 10;
    }
};

TEST_F(SnackBarStock, TellsWhetherTenDishesAreThereWithoutTryingAllOrders) {
    const struct {
        int each;
        bool suffices;
    } cases[] = {{0, false}, {5, false}, {7, false}, {8, true}, {30, true}};
    int had = 0;
    for (auto& one : cases) {
        for (int id = 1; id <= MATERIALS; ++id) Helper::EventData()->GainMaterial(id, one.each - had);
        had = one.each;
        EXPECT_EQ(Helper::HaveEnoughMaterialForTarget(), one.suffices) << one.each;
    }
}
