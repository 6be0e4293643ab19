#include "game/activities/chests/VChestBubble.h"
#include "game/activities/chests/VChestLogic.h"
#include "game/activities/chests/VChestRewardDialog.h"
#include "game/activities/chests/VMainChestOpenDialog.h"
#include "game/resources/VResourceManager.h"
#include "tests/game/shell/OnHomeScreen.h"

namespace {
struct ChestDialogs : OnHomeScreen {
    ChestDialogs() {
        Put(VTableManager::GetGameConfig(), {{{"ID_ID", "1"}, {"ID_LEVEL_CHEST_UNLOCK_LV", "3"}}});
        Put(VTableManager::GetLevelChest(), {{{"ID_ID", "1"},
                                              {"ID_NEXT_CHEST_ID", "2"},
                                              {"ID_GET_ALL_NEED_GEM", "8"},
                                              {"ID_ITEM_ID_1", "1"},
                                              {"ID_ITEM_NUM_1", "100"},
                                              {"ID_ITEM_WEIGHT_1", "1"},
                                              {"ID_ITEM_ID_2", "1"},
                                              {"ID_ITEM_NUM_2", "20"},
                                              {"ID_ITEM_ID_3", "2"},
                                              {"ID_ITEM_NUM_3", "3"}}});
        AddLogic<VChestLogic>();
        Enter();
        user->ModifyGems(50, true);
        coins = user->GetCoins();
        gems = user->GetGems();
    }
    static Ref<VMainChestOpenDialog> OpenCards() {
        auto dialog = Open<VMainChestOpenDialog>("Main_Chest_Open_Dialog");
        dialog->Init(VChestType::LEVEL, 1);
        Settle();
        return dialog;
    }
    int64_t Won() const { return user->GetCoins() - coins; }
    int64_t coins = 0, gems = 0;
};
}  // namespace

TEST_F(ChestDialogs, RewardsAreGrantedAtOnceAndLikeOnesShareACell) {
    auto dialog = VChestRewardDialog::Push();
    dialog->Init(List<int>{1, 2, 3},
                 {.chestPosition = {600, -300}, .chestIcon = "chest", .slot = "test", .desc = "TID_CHEST_3"});
    EXPECT_EQ(Won(), 300);
    EXPECT_EQ(dialog->RewardDic().At(1), 300);
    World::Run(0.5);
    dialog->OnClose();
    EXPECT_FALSE(dialog->isClosing);
    Settle();
    LookAt("chest_reward");
    Tap("OnClose");
    EXPECT_FALSE(dialog);
    EXPECT_EQ(Won(), 300);
}

TEST_F(ChestDialogs, WhatIsOnlyShownIsNotGranted) {
    VChestRewardDialog::Push()->Init(List<int>{1}, {.slot = "test", .isGranted = true});
    Settle();
    LookAt("chest_reward_plain");
    Tap("OnClose");
    EXPECT_EQ(Won(), 0);
}

TEST_F(ChestDialogs, ManyRewardsStandInTwoRows) {
    ChestRewards::Items items;
    for (int id : {1, 2, 11, 12, 13, 14, 15, 16})
        if (auto item = VTableManager::GetItemByID(id)) items.push_back({.ItemEntry = item, .Count = 2});
    ASSERT_GT(items.Count(), 6);
    VChestRewardDialog::Push()->Init(items, {.slot = "test", .title = "TID_CHEST_3"});
    Settle();
    LookAt("chest_reward_many");
    Tap("OnClose");
}

TEST_F(ChestDialogs, ABubbleShowsWhatAChestMayHoldUntilATap) {
    auto bubble = VResourceManager::CreateSync<SceneObject>("Widgets/Chest_Bubble", VUIManager::GetTop()->object)
                      ->Get<VChestBubble>();
    constexpr int drawn = 4;  // one of three things comes
    bubble->ShowRewardBubble({300, 100}, drawn);
    Settle();
    ExpectUsable(bubble);
    Shot("chest_bubble");
    for (const char* count : {"x150", "x1", "x5"}) EXPECT_TRUE(IsShown(count)) << count;
    Tap(Node("settingButton"));  // behind the bubble's mask
    EXPECT_FALSE(bubble->object->ActiveItself());
    EXPECT_EQ(Top(), "Main_Dialog");
}

TEST_F(ChestDialogs, OneCardIsFreeAndGemsBuyTheRest) {
    auto dialog = OpenCards();
    LookAt("cards_closed");
    Tap(Node("cards[2]"));
    EXPECT_EQ(Won(), 100);
    EXPECT_EQ(VChestLogic::CurrentLevelChestId(), 2);
    LookAt("cards_one");
    Tap("PickRemaining");
    Settle();
    LookAt("cards_all");
    Tap("OnClose");
    EXPECT_FALSE(dialog);
    EXPECT_EQ(Won(), 120);
    World::Run(2);
    EXPECT_EQ(user->GetGems(), gems - 8 + 3);
}

TEST_F(ChestDialogs, ACardSaysForHowLongItLasts) {
    Put(VTableManager::GetLevelChest(),
        {{{"ID_ID", "1"}, {"ID_ITEM_ID_1", "5"}, {"ID_ITEM_NUM_1", "7200"}, {"ID_ITEM_WEIGHT_1", "1"}}});
    OpenCards();
    Tap(Node("cards[0]"));
    LookAt("cards_energy");
    EXPECT_TRUE(IsShown("2小时"));
}

TEST_F(ChestDialogs, CardsThatArePaidForCannotBePickedAgain) {
    auto dialog = OpenCards();
    dialog->PickAll();
    dialog->PickRandomOne();
    dialog->PickAll();
    World::Run(2);
    EXPECT_EQ(Won(), 120);
    EXPECT_EQ(user->GetGems(), gems - 8);
    Tap("OnClose");
    EXPECT_FALSE(dialog);
}

TEST_F(ChestDialogs, AVideoTurnsOneMoreCard) {
    OpenCards()->PickRandomOne();
    Send(GameEvents::DoPickAll::Create("video"));
    Send(GameEvents::DoPickAll::Create("video"));
    EXPECT_EQ(Won(), 120);
    EXPECT_EQ(user->GetGems(), gems) << "the third card stays as it is";
}

TEST_F(ChestDialogs, AChestIsReportedOnceHoweverOftenItIsClosed) {
    List<std::string> reports;
    VEventManager::Instance()->Listen<BiEvents::VGB_SendChestOpenBi>(
        [&](auto& e) { reports.push_back(e.openType.value_or("") + " " + e.rewards.value_or("")); });
    auto dialog = OpenCards();
    dialog->PickAll();
    for (int frame = 0; frame < 300 && dialog; ++frame) {  // from the first card that turns until it is gone
        dialog->OnClose();
        World::Frame();
    }
    EXPECT_FALSE(dialog);
    EXPECT_EQ(reports, (List<std::string>{R"(gem {"1":"120","2":"3"})"}));
}
