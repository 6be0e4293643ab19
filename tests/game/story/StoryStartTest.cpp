/*
 * Checks when a story may begin, what can hold it back, and which one is chosen when several are
 * due. Stories are either told directly, which tests the conditions in their rows, or brought
 * about by events such as new furniture, an unlocked room or coming home. Some of these wait for a
 * second, an animation or the closing of a dialog, so the tests move simulated time on and look at
 * Running before and after the moment.
 */
#include "game/activities/weekly/VUserChallengeData.h"
#include "game/home/records/VOwnedHousesData.h"
#include "game/tables/VGameTableTools.h"
#include "game/ui/VCommonMessageImageDialog.h"
#include "game/ui/VUIManager.h"
#include "tests/game/home/AtHome.h"
#include "tests/game/level/LiveLevel.h"
#include "tests/game/resources/Bundles.h"
#include "tests/game/story/Telling.h"

namespace {
struct StoryStart : Telling {
    static std::string Ids(const List<StoryRow>& stories) {
        List<std::string> ids;
        for (StoryRow row : stories) ids.push_back(row->Id);
        return Join(ids, " ");
    }
};
}  // namespace

TEST_F(StoryStart, WaitsForItsLevelRoomBundleAndTheStoryBefore) {
    // The player has level 10. Late asks for 11, kitchen for a room he lacks, and bundled for a
    // house whose bundle is not ready; second follows a story not yet passed, chosen wants option
    // 2 where told was passed with 1, and told itself is over. Only due has everything it needs.
    Stories(R"(
        id      | level | house_id | room_id | pre_story_id | pre_story_option
        late    | 11    |          |         |              |
        kitchen |       | 1        | 2       |              |
        bundled |       | 77       |         |              |
        second  |       |          |         | first        |
        chosen  |       |          |         | told         | 2
        told    |       |          |         |              |
        due     | 10    | 1        | 1       | told         | 1)");
    Bundles::Set("house_77", VResourceStatus::BundleUnuse);
    user->SetStoryPassed("told", 1, true);
    for (const char* refused : {"late", "kitchen", "bundled", "second", "chosen", "told"}) {
        EXPECT_FALSE(Tell(refused)) << refused;
        EXPECT_FALSE(story->HasStoryRunning()) << refused;
    }
    Send(GameEvents::SetBlockStory::Create(true));
    EXPECT_FALSE(Tell("due"));
    // Despite its name, this event ends the block that SetBlockStory began.
    Send<GameEvents::BlockStory>();
    EXPECT_TRUE(Tell("due"));
}

TEST_F(StoryStart, ClosesOtherDialogsAndIsNotReplaced) {
    Stories("id\nfirst\nsecond");
    auto message = VCommonMessageImageDialog::Show();
    ASSERT_TRUE(Tell("first"));
    // A story told directly clears away the dialogs in its way, but it does not give way to
    // another story.
    EXPECT_FALSE(VUIManager::IsDialogShow(message));
    EXPECT_FALSE(Tell("second"));
    EXPECT_EQ(Running(), "first");
    EXPECT_EQ(*user->currentRunningStory, "first");
}

TEST_F(StoryStart, OfAFeaturePlaysOverItsDialogAndIsNotResumed) {
    Stories("id | trigger\nweekly | 11");
    user->challengeData->state = VPeriodState::OPEN;
    auto message = VCommonMessageImageDialog::Show();
    Send(VUIEvents::DialogPush::Create("Main_Weekly_Challenge_Dialog", message, false));
    EXPECT_EQ(Running(), "weekly");
    EXPECT_TRUE(VUIManager::IsDialogShow(message));
    // A story of a feature is not written down as the running one, so coming home later does not
    // bring it up again.
    EXPECT_EQ(user->currentRunningStory->value_or(""), "");
}

TEST_F(StoryStart, AtHomeTheInterruptedOneComesBeforeThoseThatAreDue) {
    Stories(R"(
        id          | trigger | trigger_para | order
        interrupted |         |              |
        review      | 41      |              |
        earlier     | 7       | 1            | 5
        later       | 7       | 1            | 3)");
    // The record says that this story was cut short, and that comes before the two stories that
    // are due for room 1.
    user->currentRunningStory = std::string("interrupted");
    EnterHome();
    EXPECT_EQ(Running(), "interrupted");
    TurnPage();

    // A story with trigger 41, the one used for the review, is not resumed even when it is written
    // down, so the choice falls to those that are due.
    user->currentRunningStory = std::string("review");
    EnterHome();
    EXPECT_EQ(Running(), "later");  // the last of the list, whatever its order
}

TEST_F(StoryStart, OneThatFollowsAnotherOptionKeepsNoneFromPlayingAtHome) {
    // Told was passed with option 1, so other cannot begin, and waits must follow due. Both stand
    // after due in the list, where the last one that is due would win, so they must be left out
    // before the choice is made.
    Stories(R"(
        id    | trigger | trigger_para | pre_story_id | pre_story_option
        told  |         |              |              |
        due   | 7       | 1            | told         | 1
        waits | 7       | 1            | due          |
        other | 7       | 1            | told         | 2)");
    user->SetStoryPassed("told", 1, true);
    EnterHome();
    EXPECT_EQ(Running(), "due");
}

TEST_F(StoryStart, ASecondAfterTheFurnitureThatItWaitsFor) {
    // Trigger 4 asks for a number of pieces, given in trigger_2para. Two are owned: small and
    // large are both satisfied and the later one is taken, other belongs to a room the player
    // lacks, and full needs a third piece.
    Stories(R"(
        id    | trigger | trigger_para | trigger_2para | order | room_id
        small | 4       | 1            | 1             | 1     |
        large | 4       | 1            | 2             | 2     |
        other | 4       | 1            | 2             | 3     | 2
        full  | 4       | 1            | 3             | 4     |)");
    GiveRooms({{1, {{101, Bought, 1}, {102, Bought, 1}}}});
    Send<UserDataProps::Beauty>();
    // The waiting story already counts as due, before there is anything to see of it.
    EXPECT_TRUE(VStoryLogic::IsRunningOrDue());
    World::Run(0.9);
    EXPECT_EQ(Running(), "");
    // Together with the 0.9 seconds above this makes 1.1, just past the one second that the story
    // waits.
    World::Run(0.2);
    EXPECT_FALSE(story->TriggerStoryLater());
    EXPECT_EQ(Running(), "large");
}

TEST_F(StoryStart, TwoThatAreDueAreToldOneAfterTheOther) {
    Stories(R"(
        id     | trigger | trigger_para | trigger_2para | order
        first  | 4       | 1            | 1             | 1
        second | 4       | 1            | 2             | 2)");
    GiveRooms({{1, {{101, Bought, 1}}}});
    Send<UserDataProps::Beauty>();
    // The second story falls due half a second after the first, while the first is still waiting.
    // At 1.2 seconds the first is running, and the second has to wait for its end.
    World::Run(0.5);
    GiveRooms({{1, {{101, Bought, 1}, {102, Bought, 1}}}});
    Send<UserDataProps::Beauty>();
    World::Run(0.7);
    EXPECT_EQ(Running(), "first");
    EXPECT_FALSE(story->TriggerStoryLater()) << "the first that begins ends it for both";
    World::Run(1);
    TurnPage();
    World::Run(1);
    EXPECT_EQ(Running(), "second");
}

TEST_F(StoryStart, OneThatNobodyTappedForLeavesHimWhatHeHasOpened) {
    Stories("id | trigger | trigger_para | trigger_2para\nsofa | 4 | 1 | 1");
    GiveRooms({{1, {{101, Bought, 1}}}});
    Send<UserDataProps::Beauty>();
    auto opened = VCommonMessageImageDialog::Show();
    // Three seconds are well past the usual wait. A story that nobody asked for does not close an
    // open dialog, unlike one told directly, and begins only after the dialog is gone.
    World::Run(3);
    EXPECT_TRUE(VUIManager::IsDialogShow(opened));
    EXPECT_EQ(Running(), "");
    opened->CloseDialog();
    World::Run(1);
    EXPECT_EQ(Running(), "sofa");
}

TEST_F(StoryStart, OfTheLastFurnitureWaitsUntilTheRoomIsCelebrated) {
    Stories("id | trigger | trigger_para\nsofa | 8 | 10101");
    Furnish(user->ownedHouses->currentRoom());
    Send(GameEvents::VGH_FurnitureSetInFurnitureGroup::Create(VTableManager::GetFurnitureByID(1011)));
    // No length of time starts this one: it waits for the event that ends the celebration of room
    // 1.
    World::Run(2);
    EXPECT_EQ(Running(), "");
    Send(GameEvents::AllDecorationAnimFinished::Create(1));
    EXPECT_EQ(Running(), "sofa");
}

TEST_F(StoryStart, WhatWaitedForOnePlayerIsNotToldToTheNext) {
    // Two kinds of waiting at once: last needs the end of the celebration, and sofa needs a second
    // to pass.
    Stories("id | trigger | trigger_para | trigger_2para\nlast | 8 | 10101 |\nsofa | 4 | 1 | 1");
    Furnish(user->ownedHouses->currentRoom());
    Send(GameEvents::VGH_FurnitureSetInFurnitureGroup::Create(VTableManager::GetFurnitureByID(1011)));
    Send<UserDataProps::Beauty>();
    // A fresh record takes the player's place while both stories wait. The event and the time that
    // follow would have started them, so both must have been forgotten.
    VUserDataLogic::ReplaceRecord(*Own<VUserData>::Make());
    Send(GameEvents::AllDecorationAnimFinished::Create(1));
    World::Run(2);
    EXPECT_EQ(Running(), "");
}

TEST_F(StoryStart, WhoWasInterruptedInTheSameStoryResumesIt) {
    Stories("id\nwelcome");
    Tell("welcome");
    // The same record is put in again: the story on screen ends, but its id stays written down,
    // and coming home resumes it.
    VUserDataLogic::ReplaceRecord(*user);
    World::Run(1);
    EXPECT_EQ(Running(), "");
    EnterHome();
    EXPECT_EQ(Running(), "welcome");
}

TEST_F(StoryStart, CountsTheFurnitureSinceTheStoryBefore) {
    Stories("id | trigger | trigger_para | pre_story_id\nwaits | 6 | 1 | before");
    // Obtains and places a piece, then waits past the second that such a story takes to begin.
    auto setSofa = [] {
        Send(GameEvents::ObtainFurnitureGroup::Create(101, false));
        Send(GameEvents::VGH_FirstFurnitureSetInFurnitureGroup::Create(VTableManager::GetFurnitureByID(1011)));
        World::Run(1.1);
    };
    setSofa();
    EXPECT_EQ(Running(), "");
    // The first piece came before this story was passed and started nothing. The one placed
    // afterwards is enough for the count of 1.
    user->SetStoryPassed("before", 0, true);
    setSofa();
    EXPECT_EQ(Running(), "waits");
    EXPECT_EQ(Ids(VGameTableTools::GetUntriggeredStoryForNFurUnlockCondtion()), "waits");  // also after a restart
}

TEST_F(StoryStart, OfANewRoomWaitsForTheHome) {
    Stories("id | trigger | trigger_para\nkitchen | 7 | 2");
    GiveRooms({{1}, {2}});
    // The event alone does not start the story; the push of the main dialog, the sign of being
    // home, does.
    Send(GameEvents::NewRoomUnlocked::Create(user->ownedHouses->getUnlockedRoom(2).get(), nullptr));
    EXPECT_EQ(Running(), "");
    Send(VUIEvents::DialogPush::Create("Main_Dialog", nullptr, false));
    EXPECT_EQ(Running(), "kitchen");
}

// The pet's day begins at midnight, whatever is open.
TEST_F(StoryStart, OneThatTheClockStartsWaitsForAnOpenDialog) {
    Stories("id | trigger | trigger_para | trigger_2para\nlife | 20 | 0 | -1");
    GiveRooms({{1}});
    const auto open = VCommonMessageImageDialog::Show();
    Send(GameEvents::ForceCheckLTStory::Create({}));
    World::Run(1);
    ASSERT_TRUE(open);
    EXPECT_EQ(Running(), "");
    open->CloseDialog();
    World::Run(1);
    EXPECT_EQ(Running(), "life");
}

TEST_F(StoryStart, ThoseThatAreDueAtHome) {
    // Owned are rooms 1 and 2 and furniture group 101 in its second look, so look fits and
    // other_look does not. An empty level fits any level, while 11 is above the player's 10. Shown
    // is listed despite its level of 99, so a listed story may still be refused when it is told.
    Stories(R"(
        id         | trigger | trigger_para         | trigger_2para | room_id | level
        life       | 20      | 0                    | -1            |         |
        life_ended | 20      | 0                    |               |         |
        shown      | 9       | 101                  |               | 1       | 99
        look       | 8       | 101                  | 1012          |         |
        other_look | 8       | 101                  | 1011          |         |
        kitchen    | 7       | 2                    |               | 2       |
        furnished  | 7       | 1                    |               |         |
        taught     | 2       | intro_first_sofa_buy |               |         |
        untaught   | 2       | intro_open_brand     |               |         |
        level      | 1       | 10                   |               |         |
        next_level | 1       | 11                   |               |         |
        any_level  | 1       |                      |               |         |)");
    GiveRooms({{1, {{101, Bought, 2, {1, 2}}}}, {2}});
    // The result goes by trigger number, 1, 2, 8, 9 and 20, and not by the rows; rows with the
    // same trigger keep their order.
    EXPECT_EQ(Ids(VGameTableTools::GetUntriggeredStoryWhenEnterHome(1, true)),
              "level any_level taught look shown life");
    EXPECT_TRUE(VGameTableTools::HasUntriggeredStoryForRoomList(2, false));
    // The last argument names triggers to leave out, and the only story for room 2 has trigger 7.
    EXPECT_FALSE(VGameTableTools::HasUntriggeredStoryForRoomList(2, false, {7}));
    EXPECT_FALSE(VGameTableTools::HasUntriggeredStoryForRoomList(1, false));
}

TEST_F(StoryStart, ANumberThatIsNoneFailsTheQueryUntilItsStoryIsPassed) {
    Stories("id | trigger | trigger_para\nbroken | 4 | one");
    // The word "one" is read as a number only while its story is unpassed. A single bad row fails
    // the whole query, and not just its own story.
    EXPECT_THROW(VGameTableTools::GetUntriggeredStoryForRoomFurnitureOwned(), Error);
    user->SetStoryPassed("broken", 0, true);
    EXPECT_TRUE(VGameTableTools::GetUntriggeredStoryForRoomFurnitureOwned().empty());
}

using AtHomeWithStories = AtHome;

// The bedroom opens with the last piece, and what tells of that is told before the home is free again.
TEST_F(AtHomeWithStories, OneThatFollowsAnotherIsNotDueForARoomThatOpenedBeforeThat) {
    // This fixture is not derived from Telling and borrows its static helpers. The story logic has
    // to be added by hand.
    Telling::Stories("id | trigger | trigger_para | pre_story_id\nfinished | | |\nkey_found | 7 | 2 | finished");
    Telling::Steps("id\n1");
    AddLogic<VStoryLogic>();
    ReachLevel(9);
    // Leaves the room one piece short of opening the next, so that the last piece can be placed
    // while the dialog below is open.
    Furnish(Room(), Room()->FurnitureNextRoom() - 1);
    Enter();
    const auto chest = VCommonMessageImageDialog::Show();
    Furnish(Room());
    ASSERT_TRUE(Houses().getUnlockedRoom(2));
    // Passed only after room 2 has opened. At that moment key_found could not begin, and it must
    // not be made up for once the dialog closes.
    user->SetStoryPassed("finished", 0, true);
    chest->CloseDialog();
    World::Run(2);
    EXPECT_EQ(Telling::Running(), "");
}

using AroundALevel = LiveLevel;

TEST_F(AroundALevel, StoriesWaitForItsEnd) {
    const auto talk = Telling::OnlyStory();
    Enter(3);
    auto logic = Add<VStoryLogic>();
    EXPECT_FALSE(logic->TryToTriggerStory(talk));
    // The refusal must leave the level untouched, so the board can still be played.
    EXPECT_TRUE(IsPlayable());
    Send<GameEvents::EraseEndGame>();
    EXPECT_TRUE(logic->TryToTriggerStory(talk));
}

TEST_F(AroundALevel, AStoryThatBeganUnderItsFadeIsToldAtHome) {
    const auto talk = Telling::OnlyStory();
    auto logic = Add<VStoryLogic>();
    ASSERT_TRUE(logic->TryToTriggerStory(talk));
    Enter(3);
    // Entering the level ends the story without passing it, so it stays written down and is told
    // again at home.
    EXPECT_FALSE(logic->HasStoryRunning());
    World::Run(1);
    Send<GameEvents::EraseEndGame>();
    Telling::EnterHome();
    EXPECT_EQ(Telling::Running(), talk->Id);
}
