// The way of a player through the game: what opens at which level, and on which days it runs. Features may move, but
// not onto each other, so whoever changes a table changes this one too.
#include <map>
#include <set>

#include "engine/data/Json.h"
#include "engine/io/Resources.h"
#include "game/tables/VTableManager.h"
#include "game/tables/defs/VTablePalaceLevel.h"
#include "tests/Fixture.h"

namespace {
struct Opening {
    int level;
    const char* table;
    const char* which;  // a cell of its rows; empty: all rows
    List<std::string> columns;
};

const List<Opening> openings{
    {3, "new_feature", "seven_days_login", {"unlock_level"}},
    {4, "event", "beat_level", {"level"}},
    {5, "booster", "in_one_erase", {"unlock_level"}},
    {6, "game_config", "", {"beginner_pack_open_level"}},
    {7, "booster", "pre_line_erase", {"unlock_level"}},
    {8, "game_config", "", {"m3_energy_open_level"}},
    {9, "new_feature", "daily_quest", {"unlock_level"}},
    {10, "event", "battle_pass", {"level", "show_level"}},
    {11, "new_feature", "achievement", {"unlock_level"}},
    {12, "booster", "in_line_erase", {"unlock_level"}},
    {13, "event", "constant_win", {"level"}},
    {13, "new_feature", "constant_win", {"unlock_level"}},
    {14, "game_config", "", {"show_ad_level"}},
    {15, "booster", "pre_double_bomb", {"unlock_level"}},
    {16, "booster", "pre_color_erase", {"unlock_level"}},
    {17, "booster", "in_bomb_set", {"unlock_level"}},
    {18, "festival", "", {"level", "show_level"}},
    {19, "booster", "in_shuffle", {"unlock_level"}},
    {20, "event", "lucky_wheel", {"level"}},
    {21, "game_config", "", {"album_icon_show_level"}},
    {22, "event", "tournament", {"level"}},
    {22, "beginner_event", "tournament", {"level"}},
    {23, "new_feature", "eight_days_login", {"unlock_level"}},
    {24, "event", "snack_bar", {"level"}},
    {25, "event", "weekend_reward", {"level"}},
    {26, "event", "invite_newer", {"level"}},
    {26, "game_config", "", {"invite_newer_open_level"}},
    {27, "event", "bank", {"level", "show_level"}},
    {28, "game_config", "", {"brand_show_level"}},
    {29, "event", "bake_cake", {"level"}},
    {30, "game_config", "", {"brand_unlock_level"}},
    {31, "new_feature", "rank", {"unlock_level"}},
    {32, "new_feature", "weekly_challenge", {"unlock_level"}},
    {32, "event", "weekly_challenge", {"level"}},
    {32, "game_config", "", {"weekly_ch_play_start_level"}},
    {33, "new_feature", "monthly_sign_in", {"unlock_level"}},
    {34, "event", "collection_cooking", {"level"}},
    {35, "event", "total_recharge", {"level", "show_level"}},
    {36, "event", "gift_wheel", {"level"}},
    {37, "event", "brand_tournament", {"level"}},
    {38, "palace", "", {"preview_level", "preview_pop_level"}},
    {39, "share", "m3_win_constant", {"unlock_level"}},
    {40, "palace", "", {"unlock_level"}},
    {42, "event", "first_win", {"level"}},
    {43, "event", "brand_treasure_chest", {"level"}},
    {44, "event", "constant_win_palace", {"level"}},
    {45, "event", "extra_level", {"level"}},
    {46, "event", "jigsaw_puzzle", {"level"}},
    {48, "event", "palace_quiz", {"level"}},
    {49, "event", "gift_money", {"level"}},
    {50, "event", "review", {"level"}},
    {52, "event", "lucky_draw", {"level"}},
    {54, "event", "house_return", {"level"}},
    {60, "event", "all_pass_tournament", {"level"}},
};

struct Days {
    const char* tag;
    int days, pause, first;
    Json without = Json::array();  // spans of days
};
const List<Days> calendar{
    {"battle_pass", 28, 0, 0},
    {"battle_pass_double_points", 7, 0, 0},
    {"review", 7, 21, 12},
    {"jigsaw_puzzle", 13, 1, 3},
    {"palace_quiz", 4, 3, 4},
    {"first_win", 3, 4, 1},
    {"constant_win", 7, 0, 1},
    {"beat_level", 7, 0, 5},
    {"extra_level", 7, 0, 1},
    {"weekly_challenge", 7, 0, 5},
    {"constant_win_palace", 7, 0, 0},
    {"snack_bar", 7, 7, 0, {{28, 42}, {56, 70}, {84, 91}}},
    {"bake_cake", 7, 7, 7, {{28, 42}, {56, 70}}},
    {"collection_cooking", 6, 1, 4},
    {"lucky_wheel", 7, 0, 0},
    {"gift_wheel", 4, 3, 1},
    {"gift_money", 3, 4, 5},
    {"lucky_draw", 14, 0, 0},
    {"house_return", 12, 16, 0, Json::array({{0, 112}})},
    {"brand_tournament", 4, 3, 6},
    {"brand_treasure_chest", 3, 4, 3},
    {"tournament", 3, 1, 2},
    {"all_pass_tournament", 4, 3, 2},
    {"invite_newer", 5, 2, 6},
};

struct Road : Game {
    Road() {
        VTableManager::LoadTableConfig("Tables");
        VTableManager::AddLoadTableTasks("Tables", 0, {});
    }

    // Of all rows that have such a cell.
    static std::set<int> Levels(const std::string& tableName, const std::string& which, const std::string& column) {
        std::set<int> levels;
        const Table& table = *VTableManager::Instance().At(tableName);
        const int index = table.ColumnIndex("ID_" + Upper(column));
        EXPECT_GE(index, 0) << tableName << " has no " << column;
        for (auto row : table.AnyRows())
            if (which.empty() || row->strCol.Contains(which))
                levels.insert(ParseInt(row->strCol.at(static_cast<size_t>(index))));
        return levels;
    }
};
}  // namespace

TEST_F(Road, HasSixtyLevels) {
    EXPECT_EQ(VTableManager::GetM3Level().entries.Count(), 60);
    for (int level = 1; level <= 60; ++level) EXPECT_TRUE(VTableManager::GetM3LevelByID(level)) << level;
}

TEST_F(Road, HasNoThreeHardLevelsInARow) {
    constexpr float hard = 0.5f;  // won less often, by the mean of all bots: `levels 100 rates`
    std::map<std::string, float> rates;
    std::map<int, List<std::string>> ways{{0, {}}};  // the road, and the main lines of the palace's chapters
    for (auto level : VTableManager::GetM3Level().entries) {
        rates[level->LevelFile] = level->StandardPassRate;
        ways[0].push_back(level->LevelFile);
    }
    constexpr int firstOfSideLines = 50;
    for (auto level : VTableManager::GetPalaceLevel().entries)
        if (level->Id % 100 <= firstOfSideLines) ways[level->Id / 100].push_back(level->LevelFile);
    for (auto& [chapter, files] : ways) {
        int inARow = 0;
        for (auto& file : files) {
            const float rate = rates[file];  // 0: it can hardly be lost
            inARow = rate > 0 && rate < hard ? inARow + 1 : 0;
            EXPECT_LT(inARow, 3) << file << " in chapter " << chapter;
        }
    }
}

TEST_F(Road, OpensEachFeatureAtItsLevel) {
    for (const Opening& opening : openings)
        for (const std::string& column : opening.columns)
            EXPECT_EQ(Levels(opening.table, opening.which, column), std::set{opening.level})
                << opening.table << " " << opening.which << " " << column;
}

TEST_F(Road, GivesEachEventItsDays) {
    const Json lines = ParseJson(Resources::Text("Server/calendar").value_or(""));
    EXPECT_EQ(std::ssize(lines), calendar.Count());
    for (const Days& due : calendar) {
        const Json& line = ChildOf(lines, due.tag);
        EXPECT_EQ(IntOf(line, "days"), due.days) << due.tag;
        EXPECT_EQ(IntOf(line, "pause"), due.pause) << due.tag;
        EXPECT_EQ(IntOf(line, "first"), due.first) << due.tag;
        EXPECT_EQ(line.value("without", Json::array()), due.without) << due.tag;
    }
}

TEST_F(Road, HasAFestivalInItsFirstDaysAndOneInEachOfTheNextMonths) {
    const DateTime dayZero = DateTime::Of(2020, 1, 1);  // of the table's dates
    List<std::pair<double, double>> days;
    for (auto festival : VTableManager::GetFestival().entries)
        days.push_back({(DateTime::Of(festival->StartYear, festival->StartMonth, festival->StartDay) - dayZero) / 86400,
                        (DateTime::Of(festival->EndYear, festival->EndMonth, festival->EndDay) - dayZero) / 86400});
    EXPECT_EQ(days, (List<std::pair<double, double>>{{0, 11}, {28, 39}, {56, 67}, {84, 91}}));
}
