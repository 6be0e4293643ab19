#include "engine/io/Files.h"
#include "game/match3/game/VEraseMapExtraData.h"
#include "game/playerdata/VM3LevelStatisticsData.h"
#include "tests/game/match3/BoardText.h"
#include "tests/game/playerdata/Player.h"

using namespace VMatch3;

struct LevelInsurance : Player {
    VM3LevelPlayInfo& player = *VM3LevelStatisticsData::Current()->GetLevelPlayInfo(VGameMode::NORMAL);
    LevelInsurance() {
        LoadBoardTables();
        Fill(const_cast<VTableGameConfig&>(VTableManager::GetGameConfig()),
             {{{"ID_ID", "1"},
               {"ID_M3_4_ELEMENTS_CHANGE", "2"},
               {"ID_M3_5_ELEMENTS_CHANGE", "1"},
               {"ID_M3_DROP_WEIGHT_RATIO_1", "0.5"},
               {"ID_M3_DROP_WEIGHT_RATIO_GROUP_1", "50;50"},
               {"ID_M3_DROP_WEIGHT_RATIO_GROUP_2", "50"},
               {"ID_M3_DROP_WEIGHT_RATIO_GROUP_3", "50;few"}}});
        Level({});
    }
    static void Level(Cells more) {
        Cells row{{"ID_ID", "1"},
                  {"ID_CONSTANT_FAIL_NUMS_1", "3"},
                  {"ID_CONSTANT_FAIL_NUMS_2", "6"},
                  {"ID_CONSTANT_FAIL_NUMS_3", "-1"},
                  {"ID_VALID_FAIL_DAYS", "-1"},
                  {"ID_ACTIVE_FAIL_DAYS", "-1"},
                  {"ID_ACTIVE_FAIL_NUMS", "-1"},
                  {"ID_CONSUME_SCORE", "999"}};
        for (auto& cell : more) {
            std::erase_if(row, [&](auto& other) { return std::string_view(other.first) == cell.first; });
            row.push_back(cell);
        }
        Fill(const_cast<VTableM3Level&>(VTableManager::GetM3Level()), {row});
    }
    static VEraseMapExtraData Settings(const char* target = "FRUIT") {  // four colours: 10, 10, 20, 30
        auto page = Shared<VEraseMapData>::Make(PageOf(3, 1));
        page->targets[0].name = target;
        auto& colors = page->creators[0].elements;
        colors.pop_back();
        colors[2].v = 20;
        colors[3].v = 30;
        return VEraseMapExtraData(page);
    }
};

TEST_F(LevelInsurance, OpensAfterSoManyFailures) {
    for (auto [failures, level] : {std::pair(2, 0), {3, 1}, {5, 1}, {7, 2}, {99, 2}})
        EXPECT_EQ(Settings().OpenProtect(1, failures).level, level) << failures;
    auto replaced = Settings();
    replaced.isReplaceLevel = true;
    EXPECT_EQ(replaced.OpenProtect(1, 1).level, 1);
    EXPECT_EQ(replaced.OpenProtect(2, 9).level, 0) << "no such level";
}

TEST_F(LevelInsurance, OpensWhenThePlayerIsStuckForDays) {
    auto conditions = [&](VGameMode mode = VGameMode::NORMAL) {
        auto opened = Settings().OpenProtectNew(mode, 1);
        return std::pair(opened.conditions, opened.level);
    };
    using Levels = std::array<int, 4>;
    player.lastFewDayFailedCount = {4};
    player.lastFewDayEnergyRunOut = {1};
    Level({{"ID_VALID_FAIL_DAYS", "1"}, {"ID_ACTIVE_FAIL_DAYS", "1"}, {"ID_ACTIVE_FAIL_NUMS", "3"}});
    EXPECT_EQ(conditions(), std::pair(Levels{1, 0, 0, 0}, 1)) << "today alone is not enough";
    player.lastFewDayFailedCount = {1, 0};
    player.lastFewDayEnergyRunOut = {1, 0};
    EXPECT_EQ(conditions(), std::pair(Levels{0, 2, 0, 0}, 2));
    player.lastFewDayFailedCount = {3, 0};
    EXPECT_EQ(conditions(), std::pair(Levels{1, 2, 2, 0}, 2));
    player = {};
    player.consumeScore = 999;
    EXPECT_EQ(conditions(), std::pair(Levels{0, 0, 0, 2}, 2));
    EXPECT_EQ(conditions(VGameMode::MASTER), std::pair(Levels{}, 0));
}

TEST_F(LevelInsurance, ChangesTheColors) {
    auto older = Settings("NORMAL_C");
    older.OpenProtect(1, 3);
    EXPECT_EQ(older.defaultDropWeightModify.Count(), 2);
    EXPECT_EQ(older.defaultDropWeightModify.Get(VElementName::NORMAL_C), 30) << "it is asked for";
    EXPECT_EQ(older.defaultDropWeightModify.Get(VElementName::NORMAL_A), 15);

    player.lastFewDayFailedCount = {3};
    auto newer = Settings();
    newer.OpenProtectNew(VGameMode::NORMAL, 1);
    auto& weights = newer.defaultDropWeightModify2.At(0);
    EXPECT_NEAR(weights.At(VElementName::NORMAL_A), 7.14, 0.01);
    EXPECT_NEAR(weights.At(VElementName::NORMAL_B), 7.14, 0.01);
    EXPECT_NEAR(weights.At(VElementName::NORMAL_C), 34.29, 0.01);
    EXPECT_NEAR(weights.At(VElementName::NORMAL_D), 51.43, 0.01);

    player.lastFewDayFailedCount = {6};
    auto one = Settings();  // for two colours there is one ratio only
    one.OpenProtectNew(VGameMode::NORMAL, 1);
    EXPECT_NEAR(one.defaultDropWeightModify2.At(0).At(VElementName::NORMAL_B), 7.14, 0.01);
    EXPECT_GT(one.defaultDropWeightModify2.At(0).At(VElementName::NORMAL_A), 14);
    Level({{"ID_CONSTANT_FAIL_NUMS_3", "6"}});
    auto none = Settings();  // "few" is no number
    EXPECT_EQ(none.OpenProtectNew(VGameMode::NORMAL, 1).level, 3);
    EXPECT_TRUE(none.defaultDropWeightModify2.Empty());
}

TEST_F(LevelInsurance, PlaysAnEasierFile) {
    auto easy = PageOf(4, 4);
    easy.limit = 99;
    Resources::SetFolder(dataFolder);
    Files::Write(dataFolder + "/Levels/easy.json", easy.Print());
    Level({{"ID_LEVEL_INSURANCE_1", "easy"}});
    auto settings = Settings();
    EXPECT_EQ(settings.OpenProtect(1, 3).file, "easy");
    EXPECT_EQ(settings.mapData->limit, 99);
    EXPECT_TRUE(settings.defaultDropWeightModify.Empty());
    auto later = Settings();
    EXPECT_EQ(later.OpenProtect(1, 6).file, "easy");
    EXPECT_FALSE(later.defaultDropWeightModify.Empty()) << "the second stage has no file of its own";
}
