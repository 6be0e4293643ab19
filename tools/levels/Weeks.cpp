// The weekly challenge, whose levels share their moves.
#include <cstdio>

#include "game/tables/defs/VTableM3StageWeekly.h"
#include "game/tables/defs/VTableWeeklyChChest.h"
#include "tools/levels/Measures.h"
#include "tools/levels/Playing.h"

using namespace VMatch3;

static float movesToWin(const std::string& file, int plays) {
    constexpr int enough = 100;
    const Page page = PageOf(file);
    page->limit = enough;
    float used = 0;
    for (int seed = 1; seed <= plays; ++seed)
        Play(page, true, seed, [&](VBotTask& task) { used += enough - task.leftMoveOrTime(); });
    return used / static_cast<float>(plays);
}

bool PrintWeeks(int plays) {
    constexpr int levelsToABox = 3;
    auto config = VTableManager::GetGameConfigByID(1);
    Dict<std::string, float> known;
    float used = 0, given = static_cast<float>(config->WeeklyChStartMoves);
    std::puts(
        "stage  recommended  moves to win, in the mean of its files, the shortest and the longest  used so far  given "
        "so far");
    int stages = 0;
    for (auto stage : VTableManager::GetM3StageWeekly().entries) {
        float sum = 0, least = 1000, most = 0;
        for (auto& file : stage->M3File) {
            if (!known.Has(file)) known[file] = movesToWin(file, plays);
            sum += known[file];
            least = std::min(least, known[file]);
            most = std::max(most, known[file]);
        }
        const float mean = sum / static_cast<float>(stage->M3File.size());
        used += mean;
        std::printf("%5d  %11d  %5.1f  %5.1f  %5.1f  %6.0f  %6.0f\n", stage->Id, stage->RecommendMoves, mean, least,
                    most, used, given);
        std::fflush(stdout);
        if (++stages % levelsToABox != 0) continue;
        if (auto box = VTableManager::GetWeeklyChChestByID(stages / levelsToABox))
            given += static_cast<float>(std::max(0, box->Moves));
    }
    return Log::errors == 0;
}
