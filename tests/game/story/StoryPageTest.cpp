/*
 * Tells a story of two steps in the fixture, drives it with taps and simulated time, and checks
 * how the page and the step number answer. Show loads step 1 with the cells under test and begins
 * the story; a test then lets the world run, taps, and reads the current step, where 2 means that
 * the page has turned. The last test needs no story: it feeds the two reveal classes directly and
 * compares the strings they give out.
 */
#include "game/story/StoryRows.h"
#include "game/story/TextReveal.h"
#include "game/story/dialogs/VStoryDialogBase.h"
#include "game/ui/VUIManager.h"
#include "tests/Finger.h"
#include "tests/Looks.h"
#include "tests/game/story/Telling.h"

namespace {
struct StoryPages : Telling {
    void Show(const std::string& cells) {
        // The empty line ends the record of step 1, so the cells passed in must not hold one
        // themselves.
        Steps("id: 1\ncontent: 这是一句写得不算太短的话，要一个字一个字地出现。\n" + cells + "\n\nid: 2");
        Stories("id | dialog_2 | skip_type\nfirst | 2 | 1");
        ASSERT_TRUE(Tell("first"));
    }
    // Calls Next until the reveal says it is complete, so the length of the list is the number of
    // states that the text took.
    template <class Reveal> static List<std::string> Revealed(const std::string& text) {
        List<std::string> states;
        for (Reveal reveal(text); !reveal.IsComplete();) states.push_back(reveal.Next());
        return states;
    }
};
}  // namespace

TEST_F(StoryPages, ATapCompletesTheTextAndOnlyALaterOneTurnsThePage) {
    Show("");
    World::Run(0.6);
    // Three taps, 0.3 seconds apart: the first completes the text, the second comes too early to
    // turn the page, and the third turns it.
    Finger::Tap({});
    World::Run(0.3);
    EXPECT_TRUE(IsShown("这是一句写得不算太短的话，要一个字一个字地出现。"));
    Finger::Tap({});
    EXPECT_EQ(story->CurrentStepId(), 1);
    World::Run(0.3);
    Finger::Tap({});
    EXPECT_EQ(story->CurrentStepId(), 2);
}

TEST_F(StoryPages, TurnThemselvesOnceThePlayerWantsThat) {
    Show("auto_play_time: 1");
    World::Run(3);
    EXPECT_EQ(story->CurrentStepId(), 1);
    TapOn("自动");
    World::Run(2.1);
    EXPECT_EQ(story->CurrentStepId(), 2);
    EXPECT_EQ(Preferences.GetInt("isStoryAutoplaying"), 1);
}

TEST_F(StoryPages, ASilentOneAlwaysTurnsItself) {
    Show("type: 5\nauto_play_time: 1");
    World::Run(2.1);
    EXPECT_EQ(story->CurrentStepId(), 2);
}

TEST_F(StoryPages, OneThatIsSwitchedOffWhileItClosesIsAnsweredAllTheSame) {
    Show("ui_ani_close: 1\nbg_ani_leave: 1");
    World::Run(2);
    auto page = VUIManager::GetTop();
    Finger::Tap({});
    EXPECT_EQ(story->CurrentStepId(), 1);
    // The page is switched off in the middle of its closing animations. Its step must end by the
    // next frame all the same, and the mask layer must not stay active.
    page->object->SetActive(false);
    World::Frame(0.02);
    EXPECT_EQ(story->CurrentStepId(), 2);
    EXPECT_FALSE(VUIManager::Instance()->transMaskLayer->object->Active());
}

TEST_F(StoryPages, PlayWithoutARoleThatCannotBeFound) {
    Show("role_template: Story/Nobody\nrole_position: 1");
    EXPECT_TRUE(Logged("Story content 1 should have a role but Story/Nobody could not be found"));
    World::Run(1);
    TurnPage();
    EXPECT_EQ(story->CurrentStepId(), 2);
}

TEST_F(StoryPages, OfEveryTypeCanBeUsed) {
    // Only a Narration step gets an answer; for the other types the callback is not called.
    VEventManager::Instance()->Listen<GameEvents::GetRectListForStory>([](auto& question) {
        if (PageOf(VTableManager::GetStoryContentByID(1)) == StoryPage::Narration)
            question.callback({{-200, 0, 400, 200}});
    });
    for (int type = 0; type <= static_cast<int>(StoryPage::ChoiceHub); ++type) {
        const auto page = static_cast<StoryPage>(type);
        // The role's position alternates: type 0 gives 0 % 2 + 1 = 1, type 1 gives 2.
        Show(Format(R"(type: {0}
            ui_bg_type: common
            ui_bg_res: {1}
            ui_mid_image: {2}
            role_template: Story/Granny
            role_position: {3}
            role_name: 桂奶奶
            auto_play_time: 9
            mobile_title: 来电
            mobile_name: 桂奶奶
            option_1: 喝杯茶
            option_2: 吃块蛋糕)",
                    type, page == StoryPage::Blueprint ? "1" : "@garden",
                    page == StoryPage::Scene ? "cottage" : "_null", type % 2 + 1));
        World::Run(2);
        Shot(Format("story_page_{0}", type));
        ExpectUsable(VUIManager::GetTop());
        // A running story refuses to be replaced, so without this the next round's Show would
        // fail.
        Send(GameEvents::StoryForceFinishAll::Create(true));
    }
}

TEST_F(StoryPages, LettersComeWholeAndTheirTagsWithThem) {
    using States = List<std::string>;
    // A tag counts as a state of its own. The opening one arrives with its closing one, so that no
    // state holds an unclosed tag, and passing the closing one repeats the finished text.
    EXPECT_EQ(Revealed<PlainReveal>("你<color=#F00>好</color>"),
              (States{"你", "你<color=#F00></color>", "你<color=#F00>好</color>", "你<color=#F00>好</color>"}));
    // The letters still to come are there from the start, under a colour with zero alpha, so that
    // those already shown keep their places. Colours inside the hidden part are replaced too, or
    // they would show through.
    EXPECT_EQ(Revealed<LaidOutReveal>("甲<color=#F00>乙丙</color>丁"),
              (States{"甲<color=#0000><color=#0000>乙丙</color>丁</color>",
                      "甲<color=#F00>乙</color><color=#0000><color=#0000>丙</color>丁</color>",
                      "甲<color=#F00>乙丙</color><color=#0000><color=#0000></color>丁</color>",
                      "甲<color=#F00>乙丙</color>丁"}));
    EXPECT_EQ(Revealed<LaidOutReveal>("<b>A</b>B").front(), "<b>A</b><color=#0000><b></b>B</color>");
    EXPECT_EQ(Revealed<LaidOutReveal>("<size=0>A").Count(), 9) << "what is no tag is written out like letters";
}
