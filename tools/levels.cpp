// Prints how hard the levels are for the best bot: how often it wins, and with how much left.
//   LOSSES=5 levels 200 10 20       as they are for who has just lost them five times in a row
//   STRENGTH=1 GOALS=first levels 200  for a weak bot; for one that looks at the goals before it makes specials
//   STREAK=3 MOVES=-1 levels 200    for who has won three times in a row; with a move less than the level gives
//   levels 50 road                  as players meet them, one after the other and until each is won: with what a win
//                                   streak places on the board, and what a lost level makes easier
//   levels 50 weekly                how many moves the weekly challenge takes, and how many it gives
#include <chrono>
#include <cstdio>

#include "game/level/modes/LevelStart.h"
#include "game/match3/bots/VBotTask.h"
#include "game/match3/model/VEraseRandom.h"

using namespace VMatch3;

using Page = Shared<VEraseMapData>;

static Page pageOf(const std::string& file) {
    return VEraseMapData::Read(Resources::Text("Levels/" + file).value(), file);
}

static int setting(const char* name, int otherwise) {
    const char* text = std::getenv(name);
    return text ? std::atoi(text) : otherwise;
}

// What a win streak places on the board.
static List<ReplaceBooster> boostersOfStreak(int wins) {
    List<ReplaceBooster> boosters;
    for (auto row : VTableManager::GetConstantWin().entries) {
        if (row->Type != "common" || row->ConstantWinLevel != std::min(wins, 3)) continue;
        for (auto& booster : row->ExtraBooster)
            if (!booster.empty()) boosters.push_back({ReplaceBoosterGetType::FESTIVAL, booster});
    }
    return boosters;
}

struct Circumstances {
    int lostInARow = setting("LOSSES", 0);
    List<ReplaceBooster> boosters = boostersOfStreak(setting("STREAK", 0));
};

static void play(const Page& page, bool hasEnergy, int seed, const Circumstances& now,
                 const Function<void(VBotTask&)>& look) {
    constexpr int strongest = 5;
    VEraseRandom::generator.SetSeed(seed);
    Random::Seed(seed);
    auto settings = LevelStart::NewSettings(page);
    settings->SetPlayCount(1 + now.lostInARow);
    VBotTask task(page, settings, now.boosters, setting("STRENGTH", strongest), std::getenv("GOALS") != nullptr);
    task.flow.isEditor = hasEnergy;
    task.Run();
    look(task);
}

static void playOften(int level, const std::string& file, int plays) {
    const Page page = pageOf(file);
    page->limit += setting("MOVES", 0);
    const bool hasEnergy = level >= VTableManager::GetGameConfigByID(1)->M3EnergyOpenLevel;
    int won = 0, shuffles = 0;
    float left = 0;
    const auto start = std::chrono::steady_clock::now();
    for (int seed = 1; seed <= plays; ++seed)
        play(page, hasEnergy, seed, {}, [&](VBotTask& task) {
            won += task.isSuccess;
            shuffles += task.shuffCount();
            if (task.isSuccess) left += task.leftMoveOrTime();
        });
    const std::chrono::duration<double, std::milli> time = std::chrono::steady_clock::now() - start;
    std::printf("%5d  %-16s %5.0f %%  %5.1f of %3d  %8.1f  %6.1f ms\n", level, file.c_str(), 100.0 * won / plays,
                left / static_cast<float>(std::max(won, 1)), page->limit, static_cast<double>(shuffles) / plays,
                time.count() / plays);
    std::fflush(stdout);
}

// ---- the road from the first level to the last ----
static void playTheRoad(int players) {
    constexpr int streaksBegin = 13, mostAttempts = 30;
    const auto& levels = VTableManager::GetM3Level().entries;
    Dict<int, int> attempts, wonAtOnce;
    for (int player = 0; player < players; ++player) {
        int streak = 0;
        for (auto level : levels) {
            const Page page = pageOf(level->LevelFile);
            const bool hasEnergy = level->Id >= VTableManager::GetGameConfigByID(1)->M3EnergyOpenLevel;
            bool isWon = false;
            for (int lost = 0; !isWon && lost < mostAttempts; ++lost) {
                const bool hasStreak = level->Id >= streaksBegin;
                play(page, hasEnergy, player * mostAttempts + lost + 1,
                     {lost, hasStreak ? boostersOfStreak(streak) : List<ReplaceBooster>()},
                     [&](VBotTask& task) { isWon = task.isSuccess; });
                streak = isWon ? streak + 1 : 0;
                ++attempts[level->Id];
                wonAtOnce[level->Id] += isWon && lost == 0;
            }
        }
    }
    double lost = 0;
    std::puts("level  won at once  plays");
    for (auto level : levels) {
        const double plays = static_cast<double>(attempts[level->Id]) / players;
        std::printf("%5d  %9.0f %%  %5.1f\n", level->Id, 100.0 * wonAtOnce[level->Id] / players, plays);
        lost += plays - 1;
    }
    std::printf("%.1f plays are lost on the way\n", lost);
}

// ---- the weekly challenge, whose levels share their moves ----
static float movesToWin(const std::string& file, int plays) {
    constexpr int enough = 100;
    const Page page = pageOf(file);
    page->limit = enough;
    float used = 0;
    for (int seed = 1; seed <= plays; ++seed)
        play(page, true, seed, {}, [&](VBotTask& task) { used += enough - task.leftMoveOrTime(); });
    return used / static_cast<float>(plays);
}

static void playWeeks(int plays) {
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
        used += sum / static_cast<float>(stage->M3File.size());
        std::printf("%5d  %11d  %5.1f  %5.1f  %5.1f  %6.0f  %6.0f\n", stage->Id, stage->RecommendMoves,
                    sum / static_cast<float>(stage->M3File.size()), least, most, used, given);
        std::fflush(stdout);
        if (++stages % levelsToABox != 0) continue;
        if (auto box = VTableManager::GetWeeklyChChestByID(stages / levelsToABox))
            given += static_cast<float>(std::max(0, box->Moves));
    }
}

int main(int count, char** arguments) {
    const int plays = count > 1 ? std::atoi(arguments[1]) : 0;
    if (plays < 1) {
        std::fputs("usage: levels PLAYS [LEVEL ... | road | weekly]\n", stderr);
        return 2;
    }
    Log::verbose = false;
    VTableManager::LoadTableConfig("Tables");
    VTableManager::AddLoadTableTasks("Tables", 0, {});
    const std::string_view what = count > 2 ? arguments[2] : "";
    if (what == "weekly" || what == "road") {
        what == "weekly" ? playWeeks(plays) : playTheRoad(plays);
        World::Reset();
        return Log::errors > 0;
    }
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
