// Prints how hard the levels are for the best bot: how often it wins, and with how much left.
//   levels 200 palace_1 level_24    files of levels that the main road doesn't have, or has elsewhere
//   LOSSES=5 levels 200 10 20       as they are for who has just lost them five times in a row
//   STRENGTH=1 GOALS=first levels 200  for a weak bot; for one that looks at the goals before it makes specials
//   STREAK=3 MOVES=-1 levels 200    for who has won three times in a row; with a move less than the level gives
//   levels 50 road                  as players meet them, one after the other and until each is won: with what a win
//                                   streak places on the board, and what the game makes easier or harder for them
//   levels 100 help                 how often the weakest bot wins after so many losses, on the road, in the palace
//                                   and in the elite tournament, which has no stages of help: ten tries must be enough
//   levels 300 rates                how often bots of all strengths win, on average: two columns of m3_level
//   levels 50 weekly                how many moves the weekly challenge takes, and how many it gives
//   levels 50 contests              which places a weak, a modest and a good player get in tournaments and races, with
//                                   half an hour a day
//
// Levels are played side by side, on all cores, and printed in their order.
#include <chrono>
#include <cstdio>

#include "tools/levels/Measures.h"
#include "tools/levels/Playing.h"
#include "tools/levels/SideBySide.h"

static void printLevel(int level, const std::string& file, int plays) {
    const Page page = PageOf(file);
    page->limit += Given("MOVES", 0);
    int won = 0, shuffles = 0;
    float left = 0;
    const auto start = std::chrono::steady_clock::now();
    for (int seed = 1; seed <= plays; ++seed)
        Play(page, HasEnergy(level), seed, [&](VMatch3::VBotTask& task) {
            won += task.isSuccess;
            shuffles += task.shuffCount();
            if (task.isSuccess) left += task.leftMoveOrTime();
        });
    const std::chrono::duration<double, std::milli> time = std::chrono::steady_clock::now() - start;
    std::printf("%5d  %-16s %5.0f %%  %5.1f of %3d  %8.1f  %6.1f ms\n", level, file.c_str(), 100.0 * won / plays,
                left / static_cast<float>(std::max(won, 1)), page->limit, static_cast<double>(shuffles) / plays,
                time.count() / plays);
}

// All of the road when none is named.
static bool printLevels(int plays, const List<std::string>& named) {
    List<int> wanted;
    List<std::string> files;
    for (const std::string& name : named) {
        int level = 0;
        const bool isNumber = TryParse(name, level);
        if (isNumber && !VTableManager::GetM3LevelByID(level)) throw Error("there is no level " + name);
        isNumber ? wanted.push_back(level) : files.push_back(name);
    }

    std::puts("level  file                 won  left when won  shuffles  a play");
    Jobs jobs;
    for (auto& file : files) jobs.push_back([=] { printLevel(0, file, plays); });
    for (auto row : VTableManager::GetM3Level().entries) {
        if (!named.empty() && !wanted.Contains(row->Id)) continue;
        for (auto& first : row->TutorialLevelFile)
            if (!first.empty()) jobs.push_back([=] { printLevel(row->Id, first, plays); });
        jobs.push_back([=] { printLevel(row->Id, row->LevelFile, plays); });
    }
    return RunSideBySide(jobs);
}

static bool print(int plays, const List<std::string>& what) {
    const Dict<std::string, bool (*)(int)> measures{{"road", &PrintTheRoad},
                                                    {"help", &PrintHelp},
                                                    {"rates", &PrintRates},
                                                    {"weekly", &PrintWeeks},
                                                    {"contests", &PrintContests}};
    const auto measure = what.empty() ? nullptr : measures.Find(what[0]);
    return measure ? (*measure)(plays) : printLevels(plays, what);
}

int main(int count, char** arguments) {
    const int plays = count > 1 ? std::atoi(arguments[1]) : 0;
    if (plays < 1) {
        std::fputs("usage: levels PLAYS [LEVEL ... | FILE ... | road | help | rates | weekly | contests]\n", stderr);
        return 2;
    }
    Log::verbose = false;
    VTableManager::LoadTableConfig("Tables");
    VTableManager::AddLoadTableTasks("Tables", 0, {});
    bool isGood = false;
    engine::guard("levels", [&] { isGood = print(plays, {arguments + 2, arguments + count}); });
    World::Reset();
    return !isGood;
}
