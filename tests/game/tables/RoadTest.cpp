// The way of a player through the game: what opens at which level, and when it runs.
#include <map>
#include <set>

#include "engine/data/Json.h"
#include "engine/io/Resources.h"
#include "game/activities/VActivityHelper.h"
#include "game/tables/VTableManager.h"
#include "game/tables/defs/VTableNewFeature.h"
#include "game/tables/defs/VTablePalaceLevel.h"
#include "tests/Fixture.h"

struct Road : Game {
    Road() {
        VTableManager::LoadTableConfig("Tables");
        VTableManager::AddLoadTableTasks("Tables", 0, {});
    }
};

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

// A player meets one thing after the other. A new event needs no line here, only a level that has room for it.
TEST_F(Road, OpensNoMoreThanTwoFeaturesAtOneLevel) {
    std::map<std::string, int> opensAt;  // some stand in both tables
    for (auto feature : VTableManager::GetNewFeature().entries) opensAt[feature->Name] = feature->UnlockLevel;
    for (auto booster : VTableManager::GetBooster().entries) opensAt[booster->Name] = booster->UnlockLevel;
    for (auto event : VTableManager::GetEvent().entries)
        if (event->IsWork == 1 && !event->Title.empty()) opensAt[VActivityHelper::TagOf(event)] = event->Level;
    std::map<int, List<std::string>> road;
    for (auto& [name, level] : opensAt) road[level].push_back(name);
    const int last = VTableManager::GetM3Level().entries.Count();
    for (auto& [level, names] : road)
        if (level <= last) EXPECT_LE(names.Count(), 2) << "at level " << level << ": " << Join(names, ", ");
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
    const DateTime dayZero = DateTime::Of(2020, 1, 1);  // of the table's dates
    List<std::pair<double, double>> days;
    for (auto festival : VTableManager::GetFestival().entries)
        days.push_back({(DateTime::Of(festival->StartYear, festival->StartMonth, festival->StartDay) - dayZero) / 86400,
                        (DateTime::Of(festival->EndYear, festival->EndMonth, festival->EndDay) - dayZero) / 86400});
    EXPECT_EQ(days, (List<std::pair<double, double>>{{0, 11}, {28, 39}, {56, 67}, {84, 91}}));
}
