#include "game/activities/chests/ChestRewards.h"
#include "game/activities/chests/VChestRewardDialog.h"
#include "game/runtime/RoutineExtensions.h"
#include "game/ui/VUIManager.h"
#include "game/ui/counters/CurrencyLabels.h"
#include "tests/game/shell/OnHomeScreen.h"

namespace {
// As in the snack bar: a dish pays at once, the day's target a chest too, and all of it flies when the bar has closed.
struct KeptRewards : OnHomeScreen {
    KeptRewards() {
        Enter(13);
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
    Ref<VGameDialogBase> bar;
};
}  // namespace

TEST_F(KeptRewards, FlyHoweverTheirDialogCloses) {
    const Dict<std::string, Action> ways{
        {"its button", [this] { bar->OnClose(); }},
        {"another dialog takes it away", [this] { VUIManager::PopDialog(bar); }},
        {"all dialogs go", [] { VUIManager::ClearDialogsTillLevel(1); }},
        {"another room is entered", &OnHomeScreen::EnterRoom},
        {"in the middle of a second dish",
         [this] {
             Cook();
             World::Run(0.2);
             bar->CloseDialog();
         }},
        {"below the chest that it has shown",
         [this] {
             World::Run(1);
             ASSERT_NE(VUIManager::GetTop(), bar);
             VUIManager::PopDialog(bar);
         }},
        {"it fails", [this] { Destroy(bar->object); }},
    };
    for (auto& [name, close] : ways) {
        SCOPED_TRACE(name);
        VUIManager::ClearDialogsTillLevel(1);
        World::Run(4);
        Heard();
        const int64_t before = user->GetCoins();
        bar = VUIManager::PushDialog<VGameDialogBase>("Main_Age_Labeling_Dialog");  // any will do
        Cook();
        World::Run(0.2);
        EXPECT_EQ(user->GetCoins(), before + 130);
        EXPECT_EQ(CounterShows(), before);
        close();
        World::Run(6);
        EXPECT_EQ(CounterShows(), user->GetCoins());
        EXPECT_NE(Heard(), "");
    }
}
