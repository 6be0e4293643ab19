// The way of a player through the game: what opens at which level, and when it runs.
#include <map>
#include <set>

#include "engine/data/Json.h"
#include "engine/io/Resources.h"
#include "game/activities/VActivityHelper.h"
#include "game/tables/VTableManager.h"
#include "game/tables/defs/VTablePalaceLevel.h"
#include "tests/Fixture.h"
#include "tests/game/match3/BoardText.h"

struct Road : Game {
    Road() {
        VTableManager::LoadTableConfig("Tables");
        VTableManager::AddLoadTableTasks("Tables", 0, {});
    }
};

TEST_F(Road, HasLevelsWithoutAGap) {
    for (int level = 1; level <= VMatch3::LAST_LEVEL; ++level)
        EXPECT_TRUE(VTableManager::GetM3LevelByID(level)) << level;
}

TEST_F(Road, HasNoThreeHardLevelsInARow) {
    constexpr float hard = 0.5f;  // won less often, by the mean of all bots: `levels 100 rates`
    std::map<std::string, float> rates;
    std::map<int, List<std::string>> ways{{0, {}}};  // the road, and the main lines of the palace's chapters
    for (auto level : VTableManager::GetM3Level().entries) {
        rates[level->LevelFile] = level->StandardPassRate;
        ways[0].push_back(level->LevelFile);
    }
    constexpr int lastOfAMainLine = 50;
    for (auto level : VTableManager::GetPalaceLevel().entries)
        if (level->Id % 100 <= lastOfAMainLine) ways[level->Id / 100].push_back(level->LevelFile);
    for (auto& [chapter, files] : ways) {
        int inARow = 0;
        for (auto& file : files) {
            const float rate = rates[file];  // 0: it can hardly be lost
            inARow = rate > 0 && rate < hard ? inARow + 1 : 0;
            EXPECT_LT(inARow, 3) << file << " in chapter " << chapter;
        }
    }
}

TEST_F(Road, TheCalendarAndTheEventsNameEachOther) {
    std::set<int> withDays;
    const Json calendar = ParseJson(Resources::Text("Server/calendar").value_or(""));
    for (auto& [tag, line] : calendar.items())
        for (const int id : line["rows"]) {
            withDays.insert(id);
            auto event = VTableManager::GetEventByID(id);
            EXPECT_TRUE(event && VActivityHelper::TagOf(event) == tag) << tag << " has no row " << id;
        }
    for (auto event : VTableManager::GetEvent().entries) {
        const bool needsDays = event->IsWork == 1 && VActivityHelper::TypeOf(event) == VActivityType::Calender;
        const bool isEndless = VActivityHelper::TagOf(event) == "bank";
        if (needsDays && !isEndless) EXPECT_TRUE(withDays.contains(event->Id)) << event->Id << " never runs";
    }
}

TEST_F(Road, HasAFestivalInItsFirstDaysAndOneInEachOfTheNextMonths) {
    constexpr int longestMonth = 31;
    DateTime end = DateTime::Of(2020, 1, 1), monthAfterStart = end;  // day 0 of the table's dates
    for (auto festival : VTableManager::GetFestival().entries) {
        const DateTime start = DateTime::Of(festival->StartYear, festival->StartMonth, festival->StartDay);
        EXPECT_GE(start, end) << festival->Name << " begins before the last one is over";
        EXPECT_LE(start, monthAfterStart) << festival->Name;
        end = DateTime::Of(festival->EndYear, festival->EndMonth, festival->EndDay);
        monthAfterStart = start.AddDays(longestMonth);
    }
    EXPECT_GE(VTableManager::GetFestival().entries.Count(), 4);
}
