#include "game/debug/SamplePlayer.h"
#include "game/palace/quiz/VPalaceQuizData.h"
#include "game/palace/quiz/VPalaceQuizHelper.h"
#include "game/shell/popup/VNewFeatureUtils.h"
#include "game/story/VStoryMailData.h"
#include "tests/RealGame.h"

struct SamplePlayers : RealGame {};

TEST_F(SamplePlayers, HaveHadTheNewsAndLettersOfTheirLevels) {
    Start();
    SamplePlayer::BecomeOneAt(40);
    World::Run(2);
    EXPECT_EQ(Player().GetLevel(), 40);
    EXPECT_FALSE(Player().StoryMailData->GetSmallestUnclaimed());
    EXPECT_FALSE(VNewFeatureUtils::GetEntryOpenByLevel(40));
}

TEST_F(SamplePlayers, HaveTheDaysQuestionsAsOthersHave) {
    Server().settings.runsEverything = true;
    Start();
    SamplePlayer::BecomeOneAt(58);
    EXPECT_TRUE(RunUntil([] { return VPalaceQuizHelper::EventData().HasQuestion(); }, 10));
}
