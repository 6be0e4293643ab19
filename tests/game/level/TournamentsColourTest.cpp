// A tournament's colour takes the place of another one in main levels.
#include "game/activities/TurnEvents.h"
#include "game/match3/engine/VMsgUtil.h"
#include "game/match3/game/VEraseStepHelper.h"
#include "game/tournament/TournamentColor.h"
#include "game/tournament/VTournamentHelper.h"
#include "tests/game/activities/Periods.h"
#include "tests/game/board/OnScreen.h"
#include "tests/game/level/LiveLevel.h"
#include "tests/game/tournament/Tournaments.h"

using namespace VMatch3;

struct TournamentsColour : LiveLevel {};

TEST_F(TournamentsColour, TakesThePlaceOfAnotherInTheGoalToo) {
    RunTournament("NORMAL_E");
    auto pages = PagesOf(1);
    pages[0]->targets.clear();
    for (const char* color : {"NORMAL_A", "NORMAL_B", "NORMAL_C", "NORMAL_D"}) {
        pages[0]->targets.emplace_back().name = color;
        pages[0]->targets.back().count = 30;
    }
    Enter(1, pages);
    EXPECT_EQ(Play().extraMapData->TargetColor, 5);
    const auto replaced =
        static_cast<VLvTarget>(static_cast<int>(VLvTarget::NORMAL_A) + Play().extraMapData->ReplaceColor - 1);
    EXPECT_FALSE(Play().goal.HasTarget(replaced));
    ASSERT_TRUE(Play().goal.HasTarget(VLvTarget::NORMAL_E));
    while (Play().goal.GetTargetRemainCount(VLvTarget::NORMAL_E) == 30) ASSERT_TRUE(MakeMove());
}

// Weekly levels drop their own colours: a goal of the tournament's could never be reached there.
TEST_F(TournamentsColour, IsAGoalOfMainLevelsOnly) {
    RunTournament("NORMAL_E");
    const auto page = PagesOf(1)[0];
    page->targets.clear();
    for (const char* color : {"NORMAL_A", "NORMAL_B", "NORMAL_C", "NORMAL_D"})
        page->targets.emplace_back().name = color;
    auto asksForIt = [&](VGameMode mode) {
        VEraseStepHelper::OnShowGoals(mode, 1, *page);
        return std::ranges::any_of(page->targets, [](auto& target) { return target.name == "NORMAL_E"; });
    };
    EXPECT_FALSE(asksForIt(VGameMode::CHALLENGE));
    EXPECT_TRUE(asksForIt(VGameMode::NORMAL));
}

TEST_F(TournamentsColour, FallsInEachLevelHoweverOftenItWasLost) {
    RunTournament("red");
    for (auto level : VTableManager::GetM3Level().entries) {
        SCOPED_TRACE(level->Id);
        const auto page = PagesOf(level->Id).back();
        const auto swap = TournamentColor::For(*page, level->Id);
        const std::string needed = NameOf(swap ? swap->replaced : VElementName::NORMAL_E);
        auto falls = [&](const VEraseMapData::CreatorData& creator) {
            return std::ranges::any_of(creator.elements, [&](auto& e) { return e.k == needed && e.v > 0; });
        };
        EXPECT_TRUE(std::ranges::any_of(page->creators, falls));
        for (auto& variant : page->difficultyConfig)
            EXPECT_TRUE(variant.creators.empty() || std::ranges::any_of(variant.creators, falls)) << variant.playCount;
        for (auto& rope : page->ropeList)
            EXPECT_FALSE(swap && rope.color == TournamentColor::NumberOf(swap->replaced)) << "nothing would open it";
    }
}

TEST_F(TournamentsColour, IsThatOfACakesTowelsToo) {
    RunTournament("red");
    const auto page = Shared<VEraseMapData>::Make(PageWith(9, 9, {{{3, 3}, VElementName::RAINBOW_CAKE, "1234"}}));
    page->creators[0].elements.pop_back();  // no red falls
    Enter(1, {page});
    const int replaced = Play().extraMapData->ReplaceColor;
    ASSERT_NE(replaced, 0);
    std::string towels = "1234";
    towels[static_cast<size_t>(replaced - 1)] = '5';
    VEraseElement& cake = *Controller()->eraseMap()->GetElement({3, 3}, VElementLayer::OBJECT);
    EXPECT_EQ(std::to_string(cake.GetCommonValue(VEraseElement::COLOR)), towels);
    EXPECT_NE(VMsgUtil::MsgHandleType(cake, MSG_NEIGHBOR_NOTIFY, replaced), VEraseMsgHandleType::DEAL);
    EXPECT_EQ(VMsgUtil::MsgHandleType(cake, MSG_NEIGHBOR_NOTIFY, 5), VEraseMsgHandleType::DEAL);
    Shot("tournament_cake");
}

TEST_F(TournamentsColour, TakesNoPlaceWhereNoColourFalls) {
    RunTournament("NORMAL_E");
    const auto page = PagesOf(1)[0];
    EXPECT_TRUE(TournamentColor::For(*page, 1));
    page->genPositions.clear();
    EXPECT_FALSE(TournamentColor::For(*page, 1));
}

TEST_F(TournamentsColour, IsNoGoalWhenItsTournamentEndsBelowTheDialog) {
    auto asksForItsColour = [] {
        return std::ranges::any_of(VUIManager::GetTop()->object->GetBelow<Image>(), [](auto& image) {
            return image->sprite == VEraseManager::GetTargetResource(VLvTarget::NORMAL_E);
        });
    };
    bool hasAsked = false;
    LogInToEmptyCalendar();
    user->energyData->IncreaseUnlimitedTimeStamp(99999);
    for (int level = 22; level < 26; ++level) {  // each has another colour that gives way
        const_cast<std::string&>(VTableManager::GetM3LevelByID(level)->LevelFile) = "level_1";
        ReachLevel(level);
        RunTournament("red");
        Send(GameEvents::ErasePrepare::Create(level));
        ASSERT_TRUE(WaitFor("Game_Start_Dialog"));
        hasAsked |= asksForItsColour();
        EndTournament();
        Send(GameEvents::ShowNewPeriod::Create(VTournamentHelper::ActivityTag));
        EXPECT_FALSE(asksForItsColour()) << level;
        Tap("Play");
        AwaitBoard();
        EXPECT_FALSE(Play().goal.HasTarget(VLvTarget::NORMAL_E)) << level;
        Send(GameEvents::EraseExitManually::Create(VEraseExitOption::MANUALLY_EXIT));
        Leave();
    }
    EXPECT_TRUE(hasAsked);
}
