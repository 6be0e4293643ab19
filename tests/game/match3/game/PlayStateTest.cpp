#include "game/match3/game/M3LevelTableEntryExtension.h"
#include "game/match3/game/VEraseRuntimeData.h"
#include "game/tables/defs/VTableM3StageWeekly.h"
#include "tests/game/match3/BoardText.h"

using namespace VMatch3;

struct PlayState : Game {
    // A play of pages with these limits.
    static Own<VEraseRuntimeData> Of(std::initializer_list<int> limits, VGameMode mode = VGameMode::NORMAL,
                                     Shared<VEraseMapExtraData> settings = nullptr, bool isEditor = true) {
        VEraseRuntimeData::Pages pages;
        for (int limit : limits) {
            pages.push_back(Shared<VEraseMapData>::Make(PageOf(2, 1)));
            pages.back()->limit = limit;
        }
        return Own<VEraseRuntimeData>::Make(1, pages, List<ReplaceBooster>(2), settings, mode, isEditor);
    }
    VEraseMap map{PageOf(2, 1), nullptr, true};
    bool refused = Logged("shuffleRound");  // so small a page has no move
};
#define SETTINGS(...)                                \
    [] {                                             \
        auto s = Shared<VEraseMapExtraData>::Make(); \
        __VA_ARGS__;                                 \
        return s;                                    \
    }()

TEST_F(PlayState, CountsMovesPageByPage) {
    auto play = Of({20, 15, 25}, VGameMode::NORMAL, SETTINGS(s->AdjustMove(-2); s->AdjustMove(-3)));
    play->LoadPage(0, map);
    play->Start();
    play->DoMove();
    play->DoMove();
    play->IncreaseLevelScore(10);
    EXPECT_EQ(play->moveLeft, 18);
    play->End();
    EXPECT_EQ(play->endTime, StableTime());
    EXPECT_TRUE(play->NextPage(map));
    EXPECT_EQ(play->moveLeft, 15) << "other moves are for the last page only";
    EXPECT_EQ(play->levelScore, 0);
    EXPECT_TRUE(play->NextPage(map));
    EXPECT_EQ(play->moveRealLimit, 22);
    EXPECT_EQ(play->moveUsed, 2);
    EXPECT_FALSE(play->NextPage(map));
    play->LoadPage(7, map);
    EXPECT_EQ(play->currentPage, 2);

    play->RecordLevelSuccess();
    play->DoMove();
    play->RecordLevelSuccess();
    EXPECT_EQ(play->successMoveLeft, 22);
    play->CostMoveOrTime(100);
    EXPECT_EQ(play->moveLeft, 1);
    play->DoMove();
    EXPECT_TRUE(play->IsLimitReached());
}

TEST_F(PlayState, KeepsToTheRulesOfTheMode) {
    auto few = Of({25}, VGameMode::NORMAL, SETTINGS(s->AdjustMove(-30)));
    few->LoadPage(0, map);
    EXPECT_EQ(few->moveLeft, 1);

    auto unlimited = Of({5}, VGameMode::NORMAL, SETTINGS(s->isUnlimitedStep = true));
    unlimited->LoadPage(0, map);
    unlimited->DoMove();
    EXPECT_EQ(unlimited->moveLeft, 5);
    EXPECT_EQ(unlimited->moveUsed, 1);
    EXPECT_EQ(unlimited->GetBonusStep(), 0);

    Fill(const_cast<VTableM3StageWeekly&>(VTableManager::GetM3StageWeekly()),
         {{{"ID_ID", "1"}, {"ID_RECOMMEND_MOVES", "5"}}});
    auto challenge = Of({25}, VGameMode::CHALLENGE, SETTINGS(s->moveLeft = 70));
    challenge->LoadPage(0, map);
    EXPECT_EQ(challenge->moveLeft, 70);
    for (int i = 0; i < 6; ++i) challenge->DoBonusOnce();
    EXPECT_EQ(challenge->recommendMoveScore, 5);
    EXPECT_EQ(challenge->recommendMoveLeft, 0);

    auto real = Of({20}, VGameMode::NORMAL, nullptr, false);  // half of the moves count as a failure
    real->LoadPage(0, map);
    for (int i = 0; i < 9; ++i) real->DoMove();
    EXPECT_FALSE(real->IsRecordedFail);
    real->DoMove();
    EXPECT_TRUE(real->IsRecordedFail);
}

TEST_F(PlayState, RunsOutOfTime) {
    auto page = Shared<VEraseMapData>::Make(PageOf(2, 1));
    page->mode = VMapMode::TIME;
    page->limit = 10;
    VEraseRuntimeData play(page);
    play.LoadPage(0, map);
    play.DoMove();
    EXPECT_EQ(play.moveUsed, 0);
    EXPECT_EQ(play.GetBonusStep(), 3);
    play.DecreaseTime(2.5f);
    EXPECT_EQ(play.GetBonusStep(), 2) << "2.5: halves go to the even one";
    play.RecordLevelSuccess();
    EXPECT_EQ(play.successTimeLeft, 7);
    play.DecreaseTime(20);
    EXPECT_TRUE(play.IsLimitReached());
    play.AddTime(15, "after_game_buy");
    EXPECT_FALSE(play.buyStepAfterVideo);
    EXPECT_NEAR(play.timeLeft, 15, 0.001);
    play.AddTime(1, "after_game_video");
    play.AddTime(1, "after_game_buy");
    play.UserBooster("in_shuffle");
    EXPECT_TRUE(play.buyStepAfterVideo && play.useBoosterAfterVideo);
}

TEST_F(PlayState, CountsSpecialsAndTheirBonus) {
    auto play =
        Of({25}, VGameMode::NORMAL, SETTINGS(s->juiceList = {VElementName::NORMAL_A}; s->tourmentElement = "red"));
    play->LoadPage(0, map);
    play->IncreaseSpecial({VElementName::LINE_H, VElementName::BOMB}, false);
    play->IncreaseSpecial({VElementName::LINE_H}, true);
    play->ColorEraseGenSpecial({{VElementName::LINE_H, 6}}, false);
    EXPECT_EQ(play->combineSpecial, 3);
    EXPECT_EQ(play->bonusTimeSpecial, 1);
    EXPECT_EQ(play->EraseStatisticsData.makeLineErase, 7);
    EXPECT_EQ(play->eraseTracking.Get("combine.horizontal_erase"), 1);

    for (int specials : {2, 1, 3}) {
        play->IncreaseFiveSecondCreatePronCount(specials);
        Clock::time += 3;
    }
    EXPECT_EQ(play->FiveSecondCreateMaxPronCount, 4) << "the first ones were six seconds ago";

    EXPECT_TRUE(play->IncreateTourmentErase(VElementName::NORMAL_E));
    EXPECT_FALSE(play->IncreateTourmentGen(VElementName::SQUARE_ERASE));
    play->IncreateJuice(VElementName::NORMAL_A);
    play->IncreateJuice(VElementName::NORMAL_B);
    EXPECT_EQ(play->EraseStatisticsData.juiceElements.Count(), 1);

    Fill(const_cast<VTableM3Level&>(VTableManager::GetM3Level()), {{{"ID_ID", "1"}, {"ID_REWARD_BASIC_COIN", "200"}}});
    play->IncreaseBonus(VElementName::BOMB);
    play->IncreaseBonus(VElementName::COIN);
    EXPECT_EQ(play->bonusScore, 6) << "a bomb pays 3 where a level pays 100, and a coin nothing";
    EXPECT_EQ(play->bonusCount, 2);
    auto master = Of({25}, VGameMode::MASTER);
    master->LoadPage(0, map);
    master->IncreaseBonus(VElementName::BOMB);
    EXPECT_EQ(master->bonusScore, 0);
    auto challenge = Of({25}, VGameMode::CHALLENGE);
    challenge->LoadPage(0, map);
    for (int i = 0; i < 6; ++i) challenge->IncreaseBonus(VElementName::BOMB);
    EXPECT_EQ(challenge->bonusScore, 2) << "a ticket for every fifth, and the first";
}

TEST_F(PlayState, HandsOutTheCellsOfATutorialOnce) {
    auto page = Shared<VEraseMapData>::Make(PageOf(2, 1));
    page->introCellKey = "giftbox";
    page->introCells = {{1, 0}};
    VEraseRuntimeData play(page);
    EXPECT_TRUE(play.GetAndFinishIntroCell("bubble_machine").empty());
    EXPECT_EQ(play.GetAndFinishIntroCell("giftbox").Count(), 1);
    EXPECT_TRUE(play.GetAndFinishIntroCell("giftbox").empty());
}

TEST_F(PlayState, ChoosesTheVariantForThePlayCount) {
    auto page = Shared<VEraseMapData>::Make(PageOf(2, 1));
    page->difficultyConfig.resize(3);
    page->difficultyConfig[1].playCount = 3;
    page->difficultyConfig[2].playCount = 6;
    VEraseMapExtraData settings(page);
    for (auto [plays, threshold] : {std::pair(2, 0), {3, 3}, {5, 3}, {9, 6}}) {
        settings.SetPlayCount(plays);
        EXPECT_EQ(settings.difficultyCfg ? settings.difficultyCfg->playCount : 0, threshold) << plays;
    }
}

TEST_F(PlayState, GivesRoomFirstToBoughtBoosters) {
    EXPECT_EQ((ReplaceBooster{ReplaceBoosterGetType::Buy, "bomb"}.ReplaceBoosterSortOrder()), 10004);
    EXPECT_EQ((ReplaceBooster{ReplaceBoosterGetType::RV, "color_erase"}.ReplaceBoosterSortOrder()), 1005);
    EXPECT_EQ((ReplaceBooster{ReplaceBoosterGetType::FESTIVAL, "line_h"}.ReplaceBoosterSortOrder()), 3);
}

TEST_F(PlayState, PaysMoreForHardLevels) {
    using namespace M3LevelTableEntryExtension;
    Fill(const_cast<VTableGameConfig&>(VTableManager::GetGameConfig()), {{{"ID_ID", "1"},
                                                                          {"ID_HARD_LEVEL_EXTRA_COIN", "150"},
                                                                          {"ID_SUPER_HARD_EXTRA_COIN", "250"},
                                                                          {"ID_HARD_LEVEL_EXTRA_GEM", "2"}}});
    Fill(const_cast<VTableM3Level&>(VTableManager::GetM3Level()),
         {{{"ID_ID", "1"}},
          {{"ID_ID", "2"}, {"ID_HARD_LEVEL", "1"}, {"ID_GEM_REWARD", "1"}},
          {{"ID_ID", "3"}, {"ID_HARD_LEVEL", "2"}}});
    auto level = [](int id) -> auto& { return *VTableManager::GetM3LevelByID(id); };
    EXPECT_EQ(GetLevelCoinMult(level(1)), 1);
    EXPECT_EQ(GetLevelCoinMult(level(2)), 2) << "2.5";
    EXPECT_EQ(GetLevelCoinMult(level(3)), 4) << "3.5";
    EXPECT_EQ(GetLevelGemCount(level(2)), 3);
    EXPECT_EQ(GetLevelFestivalCurrencyMult(level(2)), 1);
}
