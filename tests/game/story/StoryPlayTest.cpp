/*
 * Plays whole stories and checks where they lead and what they give: the next story or tutorial,
 * items, dialogs, and the marks left in the user's record. The constructor loads the steps and
 * starts listening for story and tutorial starts, and each test adds its own stories, tells one,
 * and compares what was heard and how many gems came in. Tests that reach a choice tap on its
 * options, and others skip or force the end.
 */
#include "engine/data/Json.h"
#include "game/story/VStoryTriggerEventData.h"
#include "game/ui/VUIManager.h"
#include "tests/Looks.h"
#include "tests/Templates.h"
#include "tests/game/story/Telling.h"

namespace {
struct StoryPlay : Telling {
    StoryPlay() {
        // Steps 1 and 2 are plain pages, 10 is a choice, and 20 and 30 are hubs. An option of type
        // 1 leads to the story named in its parameter, and one of type 4 gives the item with that
        // number; item 2 is a gem. The first empty line ends the table, and the last step is
        // written as a record with one cell a line.
        Steps(R"(
            id | type | option_1 | option_type_1 | option_param_1 | option_2 | option_type_2 | option_param_2 | auto_option
            1  |      |          |               |                |          |               |                |
            2  |      |          |               |                |          |               |                |
            10 | 2    | tea      | 1             | left           | cake     | 4             | 2              | 1
            20 | 8    | tea      | 1             | left           | cake     | 1             | right          | 1

            id: 30
            type: 8
            option_1: tea
            option_type_1: 1
            option_param_1: left
            option_2: cake
            option_type_2: 1
            option_param_2: right
            option_3: milk
            option_type_3: 1
            option_param_3: middle
            auto_option: 1)");
        // Both listeners write into the same log, so Heard gives the starts of stories and
        // tutorials in their order, as in "first; tutorial next".
        Hear<GameEvents::StoryStart>([](auto& event) { return event.storyId; });
        Hear<GameEvents::FteTriggerNextOne>([](auto& event) { return "tutorial " + event.fteName; });
    }
    static void Choose(const std::string& option) {
        // The options need time to appear before they can be tapped, and the frame after the tap
        // lets the choice take effect.
        World::Run(1);
        TapOn(option);
        World::Frame(0.02);
    }
    static void Skip() {
        World::Run(0.2);
        TapOn("跳过");
        World::Run(0.5);
    }
    // Three side stories each give a gem and lead back to the hub, which leads on to the last
    // story only when its options are used up. The empty dialog_1 cells fall back to step 1, so
    // each side story has one page to turn.
    void HubStories() {
        Stories(R"(
            id     | skip_type | dialog_1 | next_event_type_1 | next_event_param_1 | next_event_type_2 | next_event_param_2
            hub    | 1         | 30       | 1                 | after              |                   |
            left   | 1         |          | 1                 | hub                | 4                 | 2
            right  | 1         |          | 1                 | hub                | 4                 | 2
            middle | 1         |          | 1                 | hub                | 4                 | 2
            after  | 1         |          | 2                 | next               |                   |)");
    }
    // Set after the base fixture is built and before any story is told, so the tests can compare
    // with what the player had at the start.
    const int64_t gems = user->GetGems();
};
}  // namespace

TEST_F(StoryPlay, GoesThroughItsStepsUpToTheGapAndThenGivesAndLeadsOn) {
    // Step 1 comes from the table's default for dialog_1. There is no dialog_3, so the story ends
    // after step 2 and dialog_4 is not reached.
    Stories(R"(
        id: first
        dialog_2: 2
        dialog_4: 1
        repel_id: other;another
        next_event_type_1: 4
        next_event_param_1: 2
        next_event_type_2: 2
        next_event_param_2: next)");
    Tell("first");
    TurnPage();
    EXPECT_EQ(story->CurrentStepId(), 2);
    // The reward comes with the end of the story, not with its pages.
    EXPECT_EQ(user->GetGems(), gems);
    TurnPage();
    World::Run(0.2);
    EXPECT_EQ(Heard(), "first; tutorial next");
    EXPECT_EQ(user->GetGems(), gems + 1);
    // Stories named in repel_id are passed along with this one, though they were not told.
    EXPECT_TRUE(user->IsStoryPassed("first") && user->IsStoryPassed("another"));
    EXPECT_EQ(*user->currentRunningStory, "");
    EXPECT_EQ(VUIManager::GetDialogDepth(), 0);
}

TEST_F(StoryPlay, AChoiceOfAStoryLeadsThereInsteadOfOn) {
    Stories("id | dialog_1 | next_event_type_1 | next_event_param_1\nasks | 10 | 1 | after\nleft | | |\nafter | | |");
    Tell("asks");
    TurnPage();
    EXPECT_EQ(story->CurrentStepId(), 10);  // a tap beside the options answers nothing
    Choose("tea");
    // The story's own next event names "after", which is not heard, because the option's story
    // takes its place.
    EXPECT_EQ(Heard(), "asks; left");
    // The number of the option is kept with the passed story, and later stories can ask for it as
    // pre_story_option.
    EXPECT_EQ(user->GetPassedStoryOptionId("asks"), 1);
}

TEST_F(StoryPlay, AChoiceOfAnItemGivesItAndLeadsOn) {
    Stories("id | dialog_1 | next_event_type_1 | next_event_param_1\nasks | 10 | 1 | after\nafter | | |");
    Tell("asks");
    Choose("cake");
    // An option that gives an item names no story, so the next event of the story holds.
    EXPECT_EQ(Heard(), "asks; after");
    EXPECT_EQ(user->GetGems(), gems + 1);
}

TEST_F(StoryPlay, AHubOffersWhatIsLeftUntilAllIsTaken) {
    HubStories();
    Tell("hub");
    Choose("cake");
    // Turns the single page of "right", which gives a gem and leads back to the hub, now without
    // cake.
    TurnPage();
    EXPECT_FALSE(IsShown("cake"));
    for (const char* option : {"tea", "milk"}) {
        Choose(option);
        TurnPage();
    }
    // With tea and milk taken as well, the hub is not offered a fourth time, and its next event
    // leads on.
    EXPECT_EQ(Running(), "after");
    EXPECT_EQ(user->GetGems(), gems + 3);
}

TEST_F(StoryPlay, SkippingPassesTheChainWithItsRewardsAndStopsAtWhatMustBeSeen) {
    Stories(R"(
        id     | skip_type | next_event_type_1 | next_event_param_1 | next_event_type_2 | next_event_param_2
        first  | 1         | 1                 | second             | 4                 | 2
        second | 1         | 1                 | third              | 4                 | 2
        third  | 1         | 1                 | seen               | 4                 | 2
        seen   | 2         |                   |                    |                   |)");
    Tell("first");
    Skip();
    // The second and third stories are passed and rewarded without a start event of their own. The
    // chain stops at the one whose skip_type is 2, which is then shown as usual.
    EXPECT_EQ(Heard(), "first; seen");
    EXPECT_EQ(Running(), "seen");
    EXPECT_TRUE(user->IsStoryPassed("third"));
    EXPECT_EQ(user->GetGems(), gems + 3);
    EXPECT_EQ(VUIManager::GetDialogDepth(), 1);
}

TEST_F(StoryPlay, SkippingAHubTakesEachOptionOnce) {
    HubStories();
    Tell("hub");
    Skip();
    // The hub and its side stories lead to each other, so a skip that did not strike out the
    // options already taken would go round without end. Each option gives its gem once, which
    // makes 3.
    EXPECT_EQ(Heard(), "hub; tutorial next");
    EXPECT_EQ(user->GetGems(), gems + 3);
    EXPECT_EQ(VUIManager::GetDialogDepth(), 0);
}

TEST_F(StoryPlay, AForcedEndWithoutSavingGivesNothing) {
    Stories("id | next_event_type_1 | next_event_param_1\nfirst | 4 | 2");
    Tell("first");
    Send(GameEvents::StoryForceFinishAll::Create(true));
    EXPECT_FALSE(user->IsStoryPassed("first") || story->HasStoryRunning());
    EXPECT_EQ(user->GetGems(), gems);
    EXPECT_EQ(VUIManager::GetDialogDepth(), 0);
}

TEST_F(StoryPlay, SeveralItemsComeWithAMessage) {
    // Type 5 takes an item and a count: 2_7 is item 2, seven times.
    Stories("id | next_event_type_1 | next_event_param_1\nfirst | 5 | 2_7");
    Tell("first");
    TurnPage();
    // The message is still waiting here and appears only after a delay.
    EXPECT_TRUE(story->TriggerDialogItemLater());
    World::Run(0.6);
    EXPECT_EQ(VUIManager::GetTop()->dialogName, "Common_Message_Image_Dialog");
    // Part of the gems may still be held in the delayed amount, so the sum of both is what counts.
    EXPECT_EQ(user->GetGems() + user->GetGemsDelay(), gems + 7);
}

TEST_F(StoryPlay, ARewardThatCannotBeReadKeepsNoDialogAway) {
    Stories("id | next_event_type_1 | next_event_param_1\nfirst | 5 | gems_7");
    Tell("first");
    TurnPage();
    World::Run(3);
    EXPECT_TRUE(Logged("gems"));
    // A reward that stayed due would go on holding back other dialogs, so one that cannot be read
    // must be dropped after it is logged.
    EXPECT_FALSE(VStoryLogic::IsRunningOrDue());
}

TEST_F(StoryPlay, OfAnEventPlaysAgainWhenItsDialogNeverCame) {
    AddTemplate("Dialogs/Of_Event", "{like: Dialogs/Main_Story_Item_Dialog, class: Main_Story_Item_Dialog}");
    Stories("id | trigger | next_event_type_1 | next_event_param_1\nopens | 30 | 3 | Of_Event\nother | | |");
    // The story's dialog is opened only if a listener says that it may be, and this one agrees to
    // whatever is asked.
    VEventManager::Instance()->Listen<GameEvents::HookCheckStoryPushEventDialog>(
        [](auto& asked) { asked.callBack(true); });
    VStoryTriggerEventData& marks = *user->StoryTriggerEventData;
    Tell("opens");
    TurnPage();
    EXPECT_TRUE(user->IsStoryPassed("opens"));
    // Passing the story and marking its trigger are separate steps: the mark waits until the
    // dialog has really come up.
    EXPECT_FALSE(marks.IsStoryTriggerPass("opens"));

    World::Run(0.6);
    EXPECT_EQ(VUIManager::GetTop()->dialogName, "Of_Event");
    EXPECT_EQ(PrintJson(ToJson(marks)), R"({"_triggerDialogMap":{"opens":"1"}})");
    EXPECT_FALSE(marks.CheckResetStoryTrigger("opens"));
    EXPECT_FALSE(Tell("other"));  // it would close that dialog
    World::Run(3);
    EXPECT_TRUE(Tell("other"));

    // Takes the mark away, as if the player had left before the dialog came. The check then finds
    // a passed story without a mark and takes the pass back, so that the story can play again.
    marks.FromJson(ParseJson(R"({"_triggerDialogMap":{}})"));
    EXPECT_TRUE(marks.CheckResetStoryTrigger("opens"));
    EXPECT_FALSE(user->IsStoryPassed("opens"));
}
