// Prints how hard the levels are for the best bot: how often it wins, and with how much left.
//   LOSSES=5 levels 200 10 20       as they are for who has just lost them five times in a row
#include <chrono>
#include <cstdio>

#include "game/level/modes/LevelStart.h"
#include "game/match3/bots/VBotTask.h"
#include "game/match3/model/VEraseRandom.h"

using namespace VMatch3;

static void playOften(int level, const std::string& file, int plays) {
    constexpr int strongest = 5;
    const auto page = VEraseMapData::Read(Resources::Text("Levels/" + file).value(), file);
    const bool hasEnergy = level >= VTableManager::GetGameConfigByID(1)->M3EnergyOpenLevel;
    const char* losses = std::getenv("LOSSES");
    int won = 0, shuffles = 0;
    float left = 0;
    const auto start = std::chrono::steady_clock::now();
    for (int seed = 1; seed <= plays; ++seed) {
        VEraseRandom::generator.SetSeed(seed);
        Random::Seed(seed);
        auto settings = LevelStart::NewSettings(page);
        settings->SetPlayCount(1 + (losses ? std::atoi(losses) : 0));
        VBotTask play(page, settings, {}, strongest, false);
        play.flow.isEditor = hasEnergy;
        play.Run();
        won += play.isSuccess;
        shuffles += play.shuffCount();
        if (play.isSuccess) left += play.leftMoveOrTime();
    }
    const std::chrono::duration<double, std::milli> time = std::chrono::steady_clock::now() - start;
    std::printf("%5d  %-16s %5.0f %%  %5.1f of %3d  %8.1f  %6.1f ms\n", level, file.c_str(), 100.0 * won / plays,
                left / static_cast<float>(std::max(won, 1)), page->limit, static_cast<double>(shuffles) / plays,
                time.count() / plays);
    std::fflush(stdout);
}

int main(int count, char** arguments) {
    const int plays = count > 1 ? std::atoi(arguments[1]) : 0;
    if (plays < 1) {
        std::fputs("usage: levels PLAYS [LEVEL ...]\n", stderr);
        return 2;
    }
    Log::verbose = false;
    VTableManager::LoadTableConfig("Tables");
    VTableManager::AddLoadTableTasks("Tables", 0, {});
    List<int> wanted;
    for (int i = 2; i < count; ++i) wanted.push_back(std::atoi(arguments[i]));
    std::puts("level  file                 won  left when won  shuffles  a play");
    for (auto row : VTableManager::GetM3Level().entries) {
        if (!wanted.empty() && !wanted.Contains(row->Id)) continue;
        for (auto& first : row->TutorialLevelFile)
            if (!first.empty()) playOften(row->Id, first, plays);
        playOften(row->Id, row->LevelFile, plays);
    }
    World::Reset();
    return Log::errors > 0;
}
