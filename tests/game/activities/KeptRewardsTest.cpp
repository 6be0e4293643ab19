#include "game/activities/chests/ChestRewards.h"
#include "game/activities/chests/VChestRewardDialog.h"
#include "game/runtime/RoutineExtensions.h"
#include "game/ui/VUIManager.h"
#include "game/ui/counters/CurrencyLabels.h"
#include "tests/game/shell/OnHomeScreen.h"

namespace {
// A snack bar: a dish pays at once, the day's target a chest too, and all of it flies when the bar has closed.
struct SnackBar : OnHomeScreen {
    SnackBar() {
        Enter(13);
        before = user->GetCoins();
        bar = VUIManager::PushDialog<VGameDialogBase>("Main_Age_Labeling_Dialog");
        Hear<GameEvents::FlyUserResourceAnim>([](auto& e) { return Format("{0}x{1}", e.itemId, e.count); });
    }
    void Cook() {
        constexpr int coin = 1, chest = 1;
        auto target = ChestRewards::Draw({chest});
        ChestRewards::FlyAfter(bar, {FlyingReward::Grant(coin, 30, "snack_bar_recipe")});
        ChestRewards::FlyAfter(bar, ChestRewards::Grant(target, "snack_bar"));
        auto show = [target, bar = bar] {
            if (bar) VChestRewardDialog::Push()->Init(target, {.isGranted = true});
        };
        RoutineExtensions::DoDelay(loose(show), 0.5);
    }
    static int64_t CounterShows() { return ParseInt(World::Find<VUserCoinLabel>()->object->Get<Text>()->text); }
    int64_t before = 0;
    Ref<VGameDialogBase> bar;
};
}  // namespace

TEST_F(SnackBar, WhatItHasPaidFliesHoweverItCloses) {
    const Dict<std::string, Action> ways{
        {"its button", [this] { bar->OnClose(); }},
        {"another dialog takes it away", [this] { VUIManager::PopDialog(bar); }},
        {"all dialogs go", [] { VUIManager::ClearDialogsTillLevel(1); }},
        {"another room is entered", &OnHomeScreen::EnterRoom},
        {"before the chest was shown",
         [this] {
             Cook();
             World::Run(0.2);
             bar->CloseDialog();
         }},
        {"it fails", [this] { Destroy(bar->object); }},
    };
    for (auto& [name, close] : ways) {
        SCOPED_TRACE(name);
        VUIManager::ClearDialogsTillLevel(1);
        World::Run(4);
        Heard();
        before = user->GetCoins();
        bar = VUIManager::PushDialog<VGameDialogBase>("Main_Age_Labeling_Dialog");
        Cook();
        World::Run(0.2);
        const int64_t balance = user->GetCoins();
        EXPECT_EQ(balance, before + 130);
        EXPECT_EQ(CounterShows(), before);
        close();
        World::Run(6);
        EXPECT_EQ(CounterShows(), user->GetCoins());
        EXPECT_NE(Heard(), "");
    }
}
