// Help for who is stuck.
#include <cstdio>

#include "game/level/modes/LevelStart.h"
#include "game/playerdata/VM3UserData.h"
#include "game/playerdata/VUserData.h"
#include "game/tables/defs/VTableEliteM3Level.h"
#include "game/tables/defs/VTablePalaceLevel.h"
#include "tools/levels/Measures.h"
#include "tools/levels/Road.h"
#include "tools/levels/SideBySide.h"

using namespace VMatch3;

using SettingsAfter = Function<Settings(int losses)>;

static void printHelp(const std::string& name, bool hasEnergy, int plays, const SettingsAfter& after) {
    constexpr int mostLosses = 5;  // from then on nothing changes any more
    constexpr int enoughTries = 10;
    std::printf("%-16s", name.c_str());
    double isStuck = 1, last = 0;
    for (int losses = 0; losses <= mostLosses; ++losses) {
        int won = 0;
        for (int seed = 1; seed <= plays; ++seed)
            PlayWith(after(losses), hasEnergy, seed, {}, weakest, [&](VBotTask& task) { won += task.isSuccess; });
        last = static_cast<double>(won) / plays;
        isStuck *= 1 - last;
        std::printf("%5.0f", 100 * last);
    }
    isStuck *= std::pow(1 - last, enoughTries - 1 - mostLosses);
    std::printf("%12.1f %%\n", 100 * isStuck);
}

static void printLevelOfTheRoad(const VTableM3Level::Entry& level, int plays) {
    Own<VUserData> player;
    printHelp(std::to_string(level.Id), HasEnergy(level.Id), plays, [&](int losses) {
        player = Own<VUserData>::Make();
        player->BecomeCurrent();
        for (int i = 0; i < losses; ++i) {
            BeginOnTheRoad(level);
            player->m3UserData->statisticsInfo.LevelFailed(VGameMode::NORMAL);
        }
        return BeginOnTheRoad(level);
    });
}

static void printLevelOfThePalace(const VTablePalaceLevel::Entry& level, int plays) {
    printHelp("palace " + level.Name, true, plays, [&](int losses) {
        Settings settings = LevelStart::NewSettings(PageOf(level.LevelFile));
        settings->OpenProtectForPalace(level.Id, losses);
        return settings;
    });
}

static void printEliteLevel(const VTableEliteM3Level::Entry& level, int plays) {
    printHelp(level.LevelFile, true, plays, [&](int) { return LevelStart::NewSettings(PageOf(level.LevelFile)); });
}

bool PrintHelp(int plays) {
    std::puts("won, in percent, after 0    1    2    3    4    5 losses; lost ten times in a row");
    Jobs jobs;
    for (auto level : VTableManager::GetM3Level().entries) jobs.push_back([=] { printLevelOfTheRoad(*level, plays); });
    Set<std::string> seen;  // the palace has most of its levels more than once
    for (auto level : VTableManager::GetPalaceLevel().entries)
        if (seen.Add(level->LevelFile + level->LevelInsurance))
            jobs.push_back([=] { printLevelOfThePalace(*level, plays); });
    for (auto level : VTableManager::GetEliteM3Level().entries) jobs.push_back([=] { printEliteLevel(*level, plays); });
    return RunSideBySide(jobs);
}
