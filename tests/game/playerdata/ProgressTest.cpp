#include "game/playerdata/VUserData.h"
#include "game/story/VIntroGroup.h"
#include "tests/game/playerdata/Player.h"

TEST_F(Player, ALevelIsKnownToTheNextStart) {
    int changes = 0;
    user->LevelChangedEvent += loose([&] { ++changes; });
    user->SetLevel(3);
    user->ModifyLevel(-5);
    EXPECT_EQ(user->GetLevel(), 1);
    EXPECT_EQ(changes, 2);
    EXPECT_EQ(Preferences.GetInt("LevelPrefKey"), 1);
}

TEST_F(Player, HasFinishedWithTheLastLevelOfTheTable) {
    user->SetLevel(20);
    user->SetFinishedLevel(20);
    EXPECT_FALSE(VUserData::IsM3Finished());  // no table
    Fill(VTableManager::GetM3Level(), {{{"ID_ID", "19"}}, {{"ID_ID", "20"}}});
    EXPECT_TRUE(VUserData::IsM3Finished());
    user->SetFinishedLevel(19);
    EXPECT_FALSE(VUserData::IsM3Finished());
}

TEST_F(Player, LeavesTheFirstTutorialsBehindWithTheFirstLevel) {
    EXPECT_FALSE(user->IsFTEPassed(VIntroGroup::IntroFirstWallBuy) || user->IsStoryPassed("new_player_1"));
    user->SetLevel(2);
    EXPECT_TRUE(user->IsFTEPassed(VIntroGroup::IntroFirstWallBuy) &&
                user->IsFTEPassed(VIntroGroup::IntroSecondFloorTrigger));
    EXPECT_FALSE(user->IsFTEPassed(VIntroGroup::IntroFourthRematch));
    EXPECT_TRUE(user->IsStoryPassed("new_player_1"));
}

TEST_F(Player, TutorialsArePassedAndForgotten) {
    user->SetFTEPassed(VIntroGroup::IntroTakePhotoNextTrigger);  // leads into another
    user->SetFTEPassed(VIntroGroup::IntroInM3LevelIntro);
    user->SetFTEPassed(VIntroGroup::IntroPreM3LevelIntro);
    EXPECT_FALSE(Changed());
    user->SetFTEPassed(VIntroGroup::IntroFourthRematch);
    user->SetFTEPassed(VIntroGroup::IntroFourthRematch);
    EXPECT_EQ(ToJson(*user)["_passedFTEs"].dump(), R"(["5","5"])");
    user->SetFTENotPassed(VIntroGroup::IntroFourthRematch);
    EXPECT_FALSE(user->IsFTEPassed(VIntroGroup::IntroFourthRematch));
    user->MigrateLevelIntroData();
    EXPECT_TRUE(Changed());
    user->MigrateLevelIntroData();
    EXPECT_FALSE(Changed());
}

TEST_F(Player, AStoryWithAChoiceIsPassedWithWhatFollows) {
    auto story = [](const char* id, const char* step, const char* next) {
        return Cells{
            {"ID_ID", id}, {"ID_DIALOG_1", step}, {"ID_NEXT_EVENT_TYPE_1", "1"}, {"ID_NEXT_EVENT_PARAM_1", next}};
    };
    Fill(VTableManager::GetStoryContent(), {{{"ID_ID", "1"}, {"ID_TYPE", "8"}}, {{"ID_ID", "2"}, {"ID_TYPE", "1"}}});
    Fill(VTableManager::GetStory(),
         {story("choice", "1", "end"), story("end", "2", "x"), story("round", "1", "trip"), story("trip", "1", "round"),
          story("lost", "1", "nowhere"), story("cut", "9", "end")});
    struct {
        const char *asked, *decides;
    } cases[] = {
        {"choice", "end"},   {"end", "end"}, {"round", "round"},
        {"lost", "nowhere"}, {"cut", "cut"}, {"unknown", "unknown"},
    };
    for (auto& c : cases) {
        EXPECT_FALSE(user->IsStoryPassed(c.asked)) << c.asked;
        user->SetStoryPassed(c.decides, 2, false);
        EXPECT_TRUE(user->IsStoryPassed(c.asked)) << c.asked;
        user->ResetStory(c.decides);
    }
}

TEST_F(Player, RemembersWhatWasChosenInAStory) {
    Fill(VTableManager::GetStory(), {{{"ID_ID", "a"}, {"ID_REPEL_ID", "b;c"}}, {{"ID_ID", "b"}, {"ID_REPEL_ID", "d"}}});
    Fill(VTableManager::GetStoryContent(), {{{"ID_ID", "1"}}});
    EXPECT_EQ(user->GetPassedStoryOptionId("a"), -1);
    user->SetStoryPassed("a", 2, true);
    EXPECT_EQ(user->GetPassedStories(), (List<std::string>{"b", "c", "a"}));
    EXPECT_EQ(user->GetPassedStoryOptionId("a"), 2);

    auto finished = [&](const char* chosen) {
        user->SetStoryOptionRecord("a", ParseJson(chosen));
        return user->IsOptionAllFinished(VTableManager::GetStoryByID("a"), VTableManager::GetStoryContentByID(1));
    };
    EXPECT_FALSE(finished(R"({"1":true,"2":true,"3":false})"));
    EXPECT_TRUE(finished(R"({"1":true,"2":true,"3":true})"));
    EXPECT_EQ(user->GetStoryExtraRecords("a")->dump(), "{}");
}
