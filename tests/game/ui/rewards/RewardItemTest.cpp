/*
 * Checks how a reward cell turns an item and a count into text, picture and marks, and how a
 * bubble holding such cells opens, times out and goes. The cell tests call Init and read the cell
 * at once. The bubble tests move time on with World::Run and compare Heard, a log of cue names and
 * callback notes that starts afresh after each reading, so it matters where Heard is called.
 * Rewards given by chest id come from a table that is filled before the bubble gets the id.
 */
#include "engine/host/Input.h"
#include "engine/view/Screen.h"
#include "game/activities/VExSimpleRewardItem.h"
#include "game/activities/chests/VChestUtils.h"
#include "game/runtime/GameUtils/Text.h"
#include "game/ui/rewards/VShortTimeTextRewardItem.h"
#include "game/ui/rewards/VSimpleRewardBubble.h"
#include "tests/game/ui/Prompts.h"

struct RewardItem : Prompts {
    Ref<VSimpleRewardItem> Cell(Vector2 at = {}) { return Widget("Reward_Item", at)->Get<VSimpleRewardItem>(); }
};

TEST_F(RewardItem, SaysWhatSuitsItsKind) {
    AddItem(900, "head_sculpture", "3");
    AddItem(901, "head_frame", "1", "crown");
    AddItem(902, "inkind_code", "");
    struct Case {
        int item, count;
        std::string text, picture;
        bool unlimited = false;
    };
    // Taken from the game's own formatter, so the cases check that durations go through it, not
    // how it words them.
    const std::string hour = GameUtils::UnlimitedEnergyDurationToHMS(3600);
    float x = -660;
    for (Case c :
         {Case{1, 15000, "x15000", "coin"}, Case{5, 3600, hour, "heart_time"}, Case{21, 3600, hour, "rocket", true},
          Case{900, 1, "头像", "head_dog"}, Case{901, 1, "头像框", "crown"}, Case{902, 1, "金币", "gift"}}) {
        // x grows before it is used: the cells stand at -470, -280 and so on up to 480, side by
        // side for the shot.
        auto cell = Cell({x += 190, 0});
        cell->Init(c.item, c.count);
        EXPECT_EQ(cell->TextNumber->text, c.text);
        EXPECT_EQ(cell->ImageIcon->Shown(), c.picture);
        EXPECT_EQ(cell->UnlimitedMark->Active(), c.unlimited);
        EXPECT_FALSE(cell->PlusMark->Active());
    }
    Shot("reward_cells");
}

TEST_F(RewardItem, CanBeUsedAgain) {
    auto cell = Cell();
    // A second component on the same object. Init is called on cell alone, yet this one must end
    // up with the item's entry too.
    auto owned = cell->object->Add<VExSimpleRewardItem>();
    cell->Init(21, 3600);
    // An avatar under the icon, as an earlier use may leave it. The next Init has to destroy it,
    // which makes this Ref test false.
    auto avatar = SceneObject::Make("avatarTemplate_fox", cell->ImageIcon->object);
    cell->Init("in_shuffle", 3, true, false);
    EXPECT_FALSE(avatar);
    // After a language change the text must still be the bare "3" that these flags gave, not "x3".
    VLocalizationManager::Instance()->LanguangeChangeEvent("CHS");
    EXPECT_EQ(cell->TextNumber->text, "3");
    EXPECT_EQ(cell->ImageIcon->sprite, "dice");
    EXPECT_TRUE(cell->PlusMark->Active());
    EXPECT_FALSE(cell->UnlimitedMark->Active());
    EXPECT_EQ(owned->ItemEntry->Id, 17);

    // With this lookup set, items 2 and 403 get special pictures while item 1 keeps the "coin" of
    // the first test. Coming last, it also shows that no earlier picture is left over.
    cell->onIconPath = &VSimpleRewardItem::GetIconSpecialPath;
    // The first pair names its type because the list's element type is deduced from it; the braced
    // entries are then converted to that type.
    for (auto [item, picture] : {std::pair{2, "gem_shop"}, {403, "palace_ticket_pck"}, {1, "coin"}}) {
        cell->Init(item, 1);
        EXPECT_EQ(cell->ImageIcon->sprite, picture);
    }
}

TEST_F(RewardItem, KeepsItsLookWhenSomethingIsMissing) {
    AddItem(900, "coin", "", "qqq");
    auto cell = Cell();
    cell->Init(9999, 1);
    EXPECT_TRUE(Logged("<VSimpleRewardItem.Init> ItemEntry for Id '9999' is null!"));
    EXPECT_EQ(cell->TextNumber->text, "");
    // This item exists but its picture does not: the gap is logged and the cell shows "gift".
    cell->Init(900, 1);
    EXPECT_TRUE(Logged("<VSimpleRewardItem.Init> Icon 'qqq' is null!"));
    EXPECT_EQ(cell->ImageIcon->sprite, "gift");
}

TEST_F(RewardItem, WritesDurationsShort) {
    auto cell = Cell()->object->Add<VShortTimeTextRewardItem>();
    // Zero seconds are dropped, and zero minutes with them if there are hours: 3600 gives "1h".
    // Below an hour the minutes stay even when zero ("0m30s"), and so does a zero between two
    // other parts: 3601 is 1 h, 0 m, 1 s.
    for (auto [seconds, text] :
         {std::pair{3600, "1h"}, {5400, "1h30m"}, {90, "1m30s"}, {30, "0m30s"}, {3601, "1h0m1s"}}) {
        cell->Init(21, seconds);
        EXPECT_EQ(cell->TextNumber->text, text);
    }
    // Item 1 is no duration, so the same 90 is a plain count here, not "1m30s".
    cell->Init(1, 90);
    EXPECT_EQ(cell->TextNumber->text, "x90");
}

struct RewardBubble : Prompts {
    RewardBubble() {
        bubble = Widget("Reward_Bubble", {100, -50})->Get<VSimpleRewardBubble>();
        bubble->InitReward({Reward(1, 100), Reward(2, 5), Reward(22, 1800)});
        // The bubble lives through its first frame before a test shows it; the last test covers
        // the other order.
        World::Frame();
    }
    static VChestRewardItem Reward(int id, int count) {
        return {.ItemEntry = VTableManager::GetItemByID(id), .Count = count};
    }
    // Opens the bubble and reads the log, so whatever a test hears next came after the opening.
    // The comparison is exact: a late note from an earlier closing would fail it.
    void Show() {
        bubble->AssignIndex(3);
        bubble->Show(Note("shown"), Note("hidden"));
        World::Run(0.5);
        EXPECT_EQ(Heard(), "ui_bubble_open shown ");
    }
    Ref<VSimpleRewardBubble> bubble;
};

TEST_F(RewardBubble, ShowsItsRewardsForFiveSeconds) {
    EXPECT_FALSE(bubble->object->Active());
    Show();
    Shot("bubble");
    Fill(VTableManager::GetChest(),
         {{{"ID_ID", "8"}, {"ID_ITEM_ID_1", "1"}, {"ID_NUM_1", "100"}, {"ID_ITEM_ID_2", "2"}, {"ID_NUM_2", "5"}}});
    // Rewards read from chest 8 replace the three of the constructor, hence two children below.
    bubble->InitReward(8);
    bubble->SetDescription("TID_UI_YOU_GOT");
    // 0.5 s in Show and 4.4 s here make 4.9 s, just short of the five. The next 0.5 s leads to 5.4
    // s, so new rewards and a new description must not have restarted the time.
    World::Run(4.4);
    Shot("bubble_described");
    ExpectUsable(bubble);
    EXPECT_EQ(bubble->RewardItemRoot->ChildCount(), 2);
    EXPECT_TRUE(IsShown("x100") && IsShown("x5") && IsShown("恭喜获得"));
    EXPECT_EQ(bubble->BubbleIndex, 3);
    World::Run(0.5);
    EXPECT_EQ(Heard(), "ui_bubble_close hidden ");
    EXPECT_EQ(bubble->BubbleIndex, -1);
    EXPECT_FALSE(bubble->object->Active());
}

TEST_F(RewardBubble, GoesWhenOneFingerTapsElsewhere) {
    Show();
    // A tap on a reward inside the bubble must not close it.
    Tap(bubble->RewardItemList[0]->object->WorldPosition());
    for (auto phase : {TouchPhase::Began, TouchPhase::Ended}) {
        // Both fingers go down before the frame runs and come up together before the next, so
        // neither counts as a single tap elsewhere.
        for (int finger : {0, 1}) Input::Feed(finger, phase, {10, 10});
        World::Frame();
    }
    EXPECT_EQ(Heard(), "");
    Tap(coins->WorldPosition());
    EXPECT_EQ(Heard(), "ui_bubble_close ");
    // Show expects just its own notes, so the "hidden" of the interrupted closing must be dropped,
    // and the scale must be back at 1.
    Show();  // while it is still going
    EXPECT_EQ(bubble->object->scale.x, 1);
    // The callback given here replaces "hidden", and the six seconds show that the timer does not
    // close the bubble a second time.
    bubble->Hide(Note("other"));
    World::Run(6);
    EXPECT_EQ(Heard(), "ui_bubble_close other ");
}

TEST_F(RewardBubble, IsSweptAwayWithoutAWord) {
    Show();
    Send<GameEvents::NotifyClearRewardBubble>();
    EXPECT_FALSE(bubble->object->Active());
    // Sweeping leaves the index in place, whereas a normal closing sets it to -1.
    EXPECT_EQ(bubble->BubbleIndex, 3);
    Show();
    Send(GameEvents::ChangeManageTab::Create("shop"));
    EXPECT_FALSE(bubble->object->Active());
    Show();
    // SetDeltaX counts from the x of 100 the bubble was made at, giving 130, while SetX sets x
    // itself. Clear brings 100 back.
    bubble->SetDeltaX(30);
    EXPECT_EQ(bubble->object->WorldPosition(), Vector3(130, -50));
    bubble->SetX(-7);
    EXPECT_EQ(bubble->object->WorldPosition(), Vector3(-7, -50));
    bubble->Clear();
    World::Run(6);
    EXPECT_EQ(bubble->object->WorldPosition(), Vector3(100, -50));
    EXPECT_EQ(bubble->RewardItemRoot->ChildCount(), 0);
    EXPECT_EQ(bubble->BubbleIndex, -1);
    EXPECT_EQ(Heard(), "");
}

// As when the tap that closes it also opens a screen over its dialog.
TEST_F(RewardBubble, CanBeShownAgainAfterItsDialogWasSwitchedOffWhileItWent) {
    Fill(VTableManager::GetChest(), {{{"ID_ID", "8"}, {"ID_ITEM_ID_1", "1"}, {"ID_NUM_1", "100"}}});
    Ref<SceneObject> dialog = SceneObject::Make("dialog", bubble->object->Parent());
    bubble->object->SetParent(dialog);
    bubble->ShowChest(3, 8, {});
    World::Run(0.5);
    // The closing has just begun when its dialog goes inactive. It must neither leave the bubble
    // visible afterwards nor spoil the scale of the next opening.
    bubble->Hide();
    dialog->SetActive(false);
    World::Run(1);
    dialog->SetActive(true);
    World::Run(1);
    EXPECT_FALSE(bubble->object->Active());
    bubble->ShowChest(3, 8, {});
    World::Run(0.5);
    EXPECT_TRUE(bubble->object->Active());
    EXPECT_EQ(bubble->object->scale.x, 1);
}

TEST_F(RewardBubble, IsShownAgainForTheChestAboveWhichItWasSweptAway) {
    Fill(VTableManager::GetChest(), {{{"ID_ID", "8"}, {"ID_ITEM_ID_1", "1"}, {"ID_NUM_1", "100"}}});
    bubble->ShowChest(3, 8, {});
    Send<GameEvents::NotifyClearRewardBubble>();
    EXPECT_FALSE(bubble->object->Active());
    // Index 3 outlives the sweep, so an equal index alone must not be taken to mean that the
    // bubble is already up.
    bubble->ShowChest(3, 8, {});
    EXPECT_TRUE(bubble->object->Active());
}

TEST_F(RewardBubble, StaysWhenShownBeforeItsFirstFrame) {
    // No frame runs between making and showing, so whatever hides a new bubble at its start must
    // not undo this Show.
    auto fresh = Widget("Reward_Bubble", {})->Get<VSimpleRewardBubble>();
    fresh->Show();
    World::Run(1);
    EXPECT_TRUE(fresh->object->Active());
}
