#include "game/tables/VGameTableTools.h"
#include "tests/game/playerdata/Player.h"

using Query = VGameTableTools;
namespace Tables = VTableManager;

struct StoryQuery : Player {
    static std::string Id(auto row) { return row ? row->Id : ""; }
};

TEST_F(StoryQuery, WhatStartsAStory) {
    Fill(Tables::GetStory(), {{{"ID_ID", "other"}, {"ID_TRIGGER", "8"}, {"ID_TRIGGER_PARA", "7"}},
                              {{"ID_ID", "any"}, {"ID_TRIGGER", "8"}, {"ID_TRIGGER_PARA", " _null "}},
                              {{"ID_ID", "never"}, {"ID_TRIGGER", "8"}, {"ID_TRIGGER_PARA", "9"}}});
    EXPECT_EQ(Id(Query::GetStoryByTriggerTypeAndPara(8, "7")), "other");
    EXPECT_EQ(Id(Query::GetStoryByTriggerTypeAndPara(8, "9")), "any");
    EXPECT_EQ(Id(Query::GetStoryByTriggerTypeAndPara(6, "7")), "");
    EXPECT_TRUE(Query::CouldFurGroupTriggerStory(9));
    EXPECT_FALSE(Query::CouldFurGroupTriggerStory(10));
}

TEST_F(StoryQuery, AStoryWaitsForFurnitureOnceTheOneBeforeIsPassed) {
    Fill(Tables::GetStory(), {{{"ID_ID", "a"}, {"ID_TRIGGER", "6"}, {"ID_PRE_STORY_ID", "_null"}},
                              {{"ID_ID", "b"}, {"ID_TRIGGER", "6"}, {"ID_PRE_STORY_ID", "a"}},
                              {{"ID_ID", "c"}, {"ID_TRIGGER", "8"}, {"ID_PRE_STORY_ID", "a"}}});
    EXPECT_TRUE(Query::IsFurnitureActionRecordNeeded().empty());
    user->SetStoryPassed("a", 1, false);
    EXPECT_EQ(Query::IsFurnitureActionRecordNeeded(), Rows<VTableStory>{Tables::GetStoryByID("b")});
    user->SetStoryPassed("b", 1, false);
    EXPECT_FALSE(Query::HasPreStoryAndWaitForTrigger("b"));
    EXPECT_FALSE(Query::HasPreStoryAndWaitForTrigger("none"));
}

TEST_F(StoryQuery, StoriesOfAnEventByItsMoments) {
    auto story = [](const char* id, const char* timing) {
        return Cells{{"ID_ID", id}, {"ID_TRIGGER", "30"}, {"ID_TRIGGER_PARA", "12"}, {"ID_TRIGGER_2PARA", timing}};
    };
    Fill(Tables::GetStory(), {story("late", "7"), story("end", "2"), story("odd", "x")});
    EXPECT_EQ(Query::GetAllActivityStoryForStoryTiming(12).Count(), 2);
    EXPECT_EQ(Query::GetAllActivityStoryForStoryTiming(13).Count(), 0);
    for (auto [timing, id] : {std::pair(0, "odd"), {1, ""}, {2, "end"}, {7, ""}})
        EXPECT_EQ(Id(Query::GetActivityStoryForStoryTiming(12, timing)), id);
}

TEST_F(StoryQuery, StepsOfAStory) {
    Fill(Tables::GetStory(), {{{"ID_ID", "a"}, {"ID_DIALOG_1", "501"}, {"ID_DIALOG_2", "502"}, {"ID_DIALOG_4", "504"}},
                              {{"ID_ID", "b"}, {"ID_DIALOG_1", "501"}, {"ID_DIALOG_2", "503"}},
                              {{"ID_ID", "c"}}});
    Fill(Tables::GetStoryContent(), {{{"ID_ID", "501"}, {"ID_UI_BG_RES", "street"}},
                                     {{"ID_ID", "502"}, {"ID_UI_BG_RES", "_null"}},
                                     {{"ID_ID", "504"}, {"ID_UI_BG_RES", "garden"}}});
    struct {
        const char* story;
        int step, scene, backgrounds;
    } cases[] = {{"a", 502, 502, 2}, {"b", 503, 501, 1}, {"c", -1, 0, 0}, {"none", -1, 0, 0}};
    for (auto& c : cases) {
        auto scene = Query::GetLastContentForStory(c.story);
        EXPECT_EQ(Query::GetLastStepOfStory(Tables::GetStoryByID(c.story)), c.step) << c.story;
        EXPECT_EQ(scene ? scene->Id : 0, c.scene) << c.story;
        EXPECT_EQ(Query::GetStoryBgRes(c.story).Count(), c.backgrounds) << c.story;
    }
}

TEST_F(StoryQuery, PhotosOfAlbums) {
    Fill(Tables::GetAlbum(), {{{"ID_ID", "1"}, {"ID_PHOTO_ID_1", "p1;p2"}, {"ID_PHOTO_ID_3", "p3"}},
                              {{"ID_ID", "2"}, {"ID_PHOTO_ID_4", "p3;p4"}}});
    EXPECT_EQ(Query::GetPhotosInAlbum(1), (List<std::string>{"p1", "p2", "p3"}));
    EXPECT_TRUE(Query::GetPhotosInAlbum(3).empty());
    EXPECT_EQ(Query::GetAlbumByPhoto("p3")->Id, 1);
    EXPECT_EQ(Query::GetAlbumByPhoto("p4")->Id, 2);
    EXPECT_FALSE(Query::GetAlbumByPhoto("p9"));
}
