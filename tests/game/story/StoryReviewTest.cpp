/*
 * Opens the story review over a small set of chapters and checks which chapter it shows, in what
 * order it lists the stories, and what tapping them does. The constructor fills the tables and
 * pushes the dialog but does not start it: each test calls Init or InitForFTE itself, since they
 * choose the opening chapter differently.
 */
#include "game/story/dialogs/VStoryReviewDialog.h"
#include "game/story/dialogs/VStoryReviewItem.h"
#include "game/tables/defs/VTableStoryReview.h"
#include "game/ui/VUIManager.h"
#include "tests/Looks.h"
#include "tests/game/story/Telling.h"

namespace {
struct StoryReview : Telling {
    StoryReview() {
        // Only "seen" gets passed, so main and side can be reviewed, while locked and later wait
        // for a story that is not passed.
        Stories(R"(
            id     | trigger | pre_story_id | review_name_1 | review_name_2
            locked | 41      | unseen       | 深夜的客人    | _null
            main   | 41      | seen         | 初到小屋      | 第一话
            side   | 41      | seen         | 团子的秘密    | _null
            later  | 41      | unseen       | 远方          | _null)");
        // The rows are not in the order of the chapters, which comes from ID_REVIEW_GROUP_ORDER,
        // and the last group has no stories at all.
        Fill(VTableManager::GetStoryReview(),
             {{{"ID_ID", "1"},
               {"ID_REVIEW_GROUP_ORDER", "3"},
               {"ID_UNOPEN_CHAPTER", "1"},
               {"ID_REVIEW_GROUP_NAME", "第二章"},
               {"ID_REVIEW_GROUP_ICON", "castle"},
               {"ID_REVIEW_STORY_1", "later"}},
              {{"ID_ID", "2"},
               {"ID_REVIEW_GROUP_ORDER", "2"},
               {"ID_UNOPEN_CHAPTER", "1"},
               {"ID_REVIEW_GROUP_NAME", "第一章"},
               {"ID_REVIEW_GROUP_ICON", "cottage"},
               {"ID_REVIEW_STORY_1", "locked"},
               {"ID_REVIEW_STORY_2", "main"},
               {"ID_REVIEW_SIDE_STORY_1", "side"}},
              {{"ID_ID", "3"}, {"ID_REVIEW_GROUP_ORDER", "4"}, {"ID_REVIEW_GROUP_NAME", "敬请期待"}}});
        user->SetStoryPassed("seen", 0, true);
        Hear<GameEvents::PromptShowTip>("tip");
        dialog = VUIManager::PushDialog<VStoryReviewDialog>(VStoryReviewDialog::TemplateName, {.bundleName = "palace"});
    }
    // Reads the ids from the items in the dialog, so it tells what the player sees and in which
    // order.
    std::string Listed() {
        List<std::string> ids;
        for (auto& item : dialog->object->GetBelow<VStoryReviewItem>()) ids.push_back(item->Story().Entry->Id);
        return Join(ids, " ");
    }
    Ref<VStoryReviewDialog> dialog;
};
}  // namespace

TEST_F(StoryReview, OpensOnTheLatestChapterSeenAndPlaysAStoryWithoutPassingIt) {
    dialog->Init();
    World::Run(1.5);
    Shot("story_review");
    ExpectUsable(dialog);
    // The chapter with order 3 holds nothing that was seen, so the one with order 2 opens. Its
    // locked story comes last, though it is the first in the row.
    EXPECT_EQ(Listed(), "main side locked");
    TapOn("深夜的客人");
    TapOn("第二章");
    // A locked story and a chapter that is not open each answer with a tip, and the list stays as
    // it was.
    EXPECT_EQ(Heard(), "tip; tip");
    EXPECT_EQ(Listed(), "main side locked");

    TapOn("初到小屋");
    World::Run(0.5);
    EXPECT_EQ(Running(), "main");
    TurnPage();
    // A story told from the review leaves no mark in the user's record, so it could still come up
    // in the normal course.
    EXPECT_FALSE(story->HasStoryRunning() || user->IsStoryPassed("main"));
}

TEST_F(StoryReview, AfterAStoryOpensOnItsChapter) {
    // The block must be set before the dialog starts, because the last check is about InitForFTE
    // lifting it.
    Send(GameEvents::SetBlockStory::Create(true));
    dialog->InitForFTE("later");
    // The named story decides the chapter here, even though that story's condition is not met.
    EXPECT_EQ(Listed(), "later");
    World::Run(1.5);
    TapOn("第一章");
    EXPECT_EQ(Listed(), "main side locked");
    EXPECT_TRUE(Tell("main")) << "the review lets stories begin again";
}
