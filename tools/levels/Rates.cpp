// What the game expects of players.
#include <cstdio>

#include "game/level/modes/LevelStart.h"
#include "tools/levels/Measures.h"
#include "tools/levels/Playing.h"
#include "tools/levels/SideBySide.h"

using namespace VMatch3;

static void printRate(const VTableM3Level::Entry& level, const Page& page, int plays) {
    int won = 0;
    for (int strength = weakest; strength <= strongest; ++strength)
        for (int seed = 1; seed <= plays; ++seed)
            PlayWith(LevelStart::NewSettings(page), HasEnergy(level.Id), seed, {}, strength,
                     [&](VBotTask& task) { won += task.isSuccess; });
    const double rate = static_cast<double>(won) / (plays * strongest);
    const double passRate = 5 + 20 * rate;  // as VEliteLevelHelper reads it
    std::printf("%d | %.2f | %.1f\n", level.Id, rate, passRate);
}

bool PrintRates(int plays) {
    std::puts("id | standard_pass_rate | pass_rate");
    Jobs jobs;
    for (auto level : VTableManager::GetM3Level().entries) {
        const Page page = PageOf(level->LevelFile);
        if (!page->IsCoinLevel()) jobs.push_back([=] { printRate(*level, page, plays); });
    }
    return RunSideBySide(jobs);
}
