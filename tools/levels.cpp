// Prints how hard the levels are for the best bot: how often it wins, and with how much left.
//   levels 200 palace_1 level_24    files of levels that the main road doesn't have, or has elsewhere
//   LOSSES=5 levels 200 10 20       as they are for who has just lost them five times in a row
//   STRENGTH=1 GOALS=first levels 200  for a weak bot; for one that looks at the goals before it makes specials
//   STREAK=3 MOVES=-1 levels 200    for who has won three times in a row; with a move less than the level gives
//   levels 50 road                  as players meet them, one after the other and until each is won: with what a win
//                                   streak places on the board, and what the game makes easier or harder for them
//   levels 100 help                 how often the weakest bot wins after so many losses, on the road, in the palace and
//   in
//                                   the elite tournament, which has no stages of help: ten tries must be enough
//   levels 300 rates                how often bots of all strengths win, on average: two columns of m3_level
//   levels 50 weekly                how many moves the weekly challenge takes, and how many it gives
//   levels 50 contests              which places a weak, a modest and a good player get in tournaments and races, with
//                                   half an hour a day
//
// Levels are played side by side, on all cores, and printed in their order.
#include <chrono>
#include <cstdio>
#include <thread>

#include <sys/wait.h>
#include <unistd.h>

#include "game/level/modes/LevelStart.h"
#include "game/level/modes/VEraseGameLogic.h"
#include "game/match3/bots/VBotTask.h"
#include "game/match3/model/VEraseRandom.h"
#include "game/playerdata/VM3UserData.h"
#include "game/playerdata/VUserData.h"
#include "game/tables/defs/VTableEliteLine.h"
#include "game/tables/defs/VTableEliteM3Level.h"
#include "game/tables/defs/VTableM3StageWeekly.h"
#include "game/tables/defs/VTablePalaceLevel.h"
#include "game/tables/defs/VTableWeeklyChChest.h"
#include "game/tournament/VTourRankDataTool.h"

using namespace VMatch3;

using Page = Shared<VEraseMapData>;

static Page pageOf(const std::string& file) {
    return VEraseMapData::Read(Resources::Text("Levels/" + file).value(), file);
}

static int setting(const char* name, int otherwise) {
    const char* text = std::getenv(name);
    return text ? std::atoi(text) : otherwise;
}

// ---- side by side ----
using Jobs = List<Function<void()>>;

struct Printing {
    std::FILE* text = nullptr;
    bool isDone = false;
};

static void print(const Printing& printing) {
    std::rewind(printing.text);
    for (int c; (c = std::fgetc(printing.text)) != EOF;) std::putchar(c);
    std::fclose(printing.text);
    std::fflush(stdout);
}

// The brain keeps state of its own, so each job is a process. What they print comes in the order of the jobs.
static bool runSideBySide(const Jobs& jobs) {
    const size_t cores = std::max(1u, std::thread::hardware_concurrency());
    std::vector<Printing> printings(jobs.size());
    std::map<pid_t, size_t> running;
    size_t begun = 0, printed = 0;
    bool isGood = true;
    while (printed < jobs.size()) {
        for (; begun < jobs.size() && running.size() < cores; ++begun) {
            printings[begun].text = std::tmpfile();
            std::fflush(nullptr);
            const pid_t process = fork();
            if (process == 0) {
                dup2(fileno(printings[begun].text), STDOUT_FILENO);
                jobs[begun]();
                std::fflush(nullptr);
                _exit(Log::errors > 0);
            }
            running[process] = begun;
        }
        int status = 0;
        const auto ended = running.find(wait(&status));
        if (ended == running.end()) return false;
        isGood &= status == 0;
        printings[ended->second].isDone = true;
        running.erase(ended);
        for (; printed < begun && printings[printed].isDone; ++printed) print(printings[printed]);
    }
    return isGood;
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

constexpr int strongest = 5;

static void playWith(const Shared<VEraseMapExtraData>& settings, bool hasEnergy, int seed,
                     const List<ReplaceBooster>& boosters, int strength, const Function<void(VBotTask&)>& look) {
    VEraseRandom::generator.SetSeed(seed);
    Random::Seed(seed);
    VBotTask task(settings->mapData, settings, boosters, strength, std::getenv("GOALS") != nullptr);
    task.flow.Configure({.isEditor = hasEnergy, .IsAiRun = true});
    settings->tourmentElement = VTableManager::GetTournamentByID(1)->Target;
    task.Run();
    look(task);
}

static void play(const Page& page, bool hasEnergy, int seed, const Circumstances& now,
                 const Function<void(VBotTask&)>& look) {
    auto settings = LevelStart::NewSettings(page);
    settings->SetPlayCount(1 + now.lostInARow);
    playWith(settings, hasEnergy, seed, now.boosters, setting("STRENGTH", strongest), look);
}

// A level outside the road has no number, and is played by who knows all that comes on it.
static bool hasEnergy(int level) {
    return level == 0 || level >= VTableManager::GetGameConfigByID(1)->M3EnergyOpenLevel;
}

static void playOften(int level, const std::string& file, int plays) {
    const Page page = pageOf(file);
    page->limit += setting("MOVES", 0);
    int won = 0, shuffles = 0;
    float left = 0;
    const auto start = std::chrono::steady_clock::now();
    for (int seed = 1; seed <= plays; ++seed)
        play(page, hasEnergy(level), seed, {}, [&](VBotTask& task) {
            won += task.isSuccess;
            shuffles += task.shuffCount();
            if (task.isSuccess) left += task.leftMoveOrTime();
        });
    const std::chrono::duration<double, std::milli> time = std::chrono::steady_clock::now() - start;
    std::printf("%5d  %-16s %5.0f %%  %5.1f of %3d  %8.1f  %6.1f ms\n", level, file.c_str(), 100.0 * won / plays,
                left / static_cast<float>(std::max(won, 1)), page->limit, static_cast<double>(shuffles) / plays,
                time.count() / plays);
}

// ---- what the game expects of players ----
static void printRate(const VTableM3Level::Entry& level, const Page& page, int plays) {
    int won = 0;
    for (int strength = 1; strength <= strongest; ++strength)
        for (int seed = 1; seed <= plays; ++seed)
            playWith(LevelStart::NewSettings(page), hasEnergy(level.Id), seed, {}, strength,
                     [&](VBotTask& task) { won += task.isSuccess; });
    const double rate = static_cast<double>(won) / (plays * strongest);
    std::printf("%d | %.2f | %.1f\n", level.Id, rate, 5 + 20 * rate);
}

static bool printRates(int plays) {
    std::puts("id | standard_pass_rate | pass_rate");
    Jobs jobs;
    for (auto level : VTableManager::GetM3Level().entries) {
        const Page page = pageOf(level->LevelFile);
        if (!page->IsCoinLevel()) jobs.push_back([=] { printRate(*level, page, plays); });
    }
    return runSideBySide(jobs);
}

// ---- the road from the first level to the last ----
// One more play of it, with all that the game knows of the player by now.
static Shared<VEraseMapExtraData> begin(const VTableM3Level::Entry& level) {
    VM3UserData& record = *VUserData::Current()->m3UserData;
    record.StartLevel(level.Id);
    record.statisticsInfo.PlayLevel(VGameMode::NORMAL, level.Id);
    auto settings = LevelStart::NewSettings(pageOf(level.LevelFile));
    settings->OpenProtectNew(VGameMode::NORMAL, level.Id);
    VEraseGameLogic::SetDifficulty(*settings, level);
    settings->SetPlayCount(record.IncreaseLevelFail(level.Id));
    return settings;
}

static bool playAsHeMeetsIt(const VTableM3Level::Entry& level, int seed, int streak, int strength,
                            const Function<void(VBotTask&)>& look = [](VBotTask&) {}) {
    constexpr int streaksBegin = 13;
    VM3UserData& record = *VUserData::Current()->m3UserData;
    auto settings = begin(level);

    bool isWon = false;
    const auto boosters = level.Id >= streaksBegin ? boostersOfStreak(streak) : List<ReplaceBooster>();
    playWith(settings, hasEnergy(level.Id), seed, boosters, strength, [&](VBotTask& task) {
        look(task);
        isWon = task.isSuccess;
        task.runtime.levelId = level.Id;
        if (isWon) VEraseGameLogic::UpdateUserAbility(task.runtime);
    });
    if (isWon) {
        record.statisticsInfo.LevelSuccess(VGameMode::NORMAL);
        record.LevelFinish(level.Id);
    } else {
        record.statisticsInfo.LevelFailed(VGameMode::NORMAL);
    }
    return isWon;
}

static void playTheRoad(int players) {
    constexpr int mostAttempts = 40;
    struct OfLevel {
        int plays = 0, wonAtOnce = 0, longest = 0;
        float ability = 0;
    };
    Dict<int, OfLevel> seen;
    for (int player = 0; player < players; ++player) {
        auto user = Own<VUserData>::Make();
        user->BecomeCurrent();
        int streak = 0;
        for (auto level : VTableManager::GetM3Level().entries) {
            OfLevel& all = seen[level->Id];
            all.ability += user->m3UserData->GetAbility();
            int plays = 0;
            for (bool isWon = false; !isWon && plays < mostAttempts;) {
                isWon =
                    playAsHeMeetsIt(*level, player * mostAttempts + ++plays, streak, setting("STRENGTH", strongest));
                streak = isWon ? streak + 1 : 0;
            }
            all.plays += plays;
            all.wonAtOnce += plays == 1;
            all.longest = std::max(all.longest, plays - 1);
        }
    }
    const auto perPlayer = [players](auto sum) { return static_cast<double>(sum) / players; };
    double lost = 0;
    std::puts("level  won at once  plays  most losses  ability before");
    for (auto& [level, all] : seen) {
        std::printf("%5d  %9.0f %%  %5.1f  %11d  %14.2f\n", level, 100 * perPlayer(all.wonAtOnce), perPlayer(all.plays),
                    all.longest, perPlayer(all.ability));
        lost += perPlayer(all.plays) - 1;
    }
    std::printf("%.1f plays are lost on the way\n", lost);
}

// ---- help for who is stuck ----
constexpr int mostLosses = 5;  // from then on nothing changes any more
constexpr int enoughTries = 10;

using SettingsAfter = Function<Shared<VEraseMapExtraData>(int losses)>;

static void printHelp(const std::string& name, bool hasEnergy, int plays, const SettingsAfter& after) {
    constexpr int weakest = 1;
    std::printf("%-16s", name.c_str());
    double isStuck = 1, last = 0;
    for (int losses = 0; losses <= mostLosses; ++losses) {
        int won = 0;
        for (int seed = 1; seed <= plays; ++seed)
            playWith(after(losses), hasEnergy, seed, {}, weakest, [&](VBotTask& task) { won += task.isSuccess; });
        last = static_cast<double>(won) / plays;
        isStuck *= 1 - last;
        std::printf("%5.0f", 100 * last);
    }
    isStuck *= std::pow(1 - last, enoughTries - 1 - mostLosses);
    std::printf("%12.1f %%\n", 100 * isStuck);
}

static Shared<VEraseMapExtraData> afterLossesOnTheRoad(const VTableM3Level::Entry& level, int losses) {
    static Own<VUserData> user;
    user = Own<VUserData>::Make();
    user->BecomeCurrent();
    for (int i = 0; i < losses; ++i) {
        begin(level);
        user->m3UserData->statisticsInfo.LevelFailed(VGameMode::NORMAL);
    }
    return begin(level);
}

static Shared<VEraseMapExtraData> afterLossesInThePalace(const VTablePalaceLevel::Entry& level, int losses) {
    auto settings = LevelStart::NewSettings(pageOf(level.LevelFile));
    settings->OpenProtectForPalace(level.Id, losses);
    return settings;
}

static bool printHelps(int plays) {
    std::puts("won, in percent, after 0    1    2    3    4    5 losses; lost ten times in a row");
    Jobs jobs;
    for (auto level : VTableManager::GetM3Level().entries)
        jobs.push_back([=] {
            printHelp(std::to_string(level->Id), hasEnergy(level->Id), plays,
                      [&](int losses) { return afterLossesOnTheRoad(*level, losses); });
        });
    Set<std::string> seen;  // the palace has most of its levels more than once
    for (auto level : VTableManager::GetPalaceLevel().entries) {
        if (!seen.Add(level->LevelFile + level->LevelInsurance)) continue;
        jobs.push_back([=] {
            printHelp("palace " + level->Name, true, plays,
                      [&](int losses) { return afterLossesInThePalace(*level, losses); });
        });
    }
    for (auto level : VTableManager::GetEliteM3Level().entries)
        jobs.push_back([=] {
            printHelp(level->LevelFile, true, plays,
                      [&](int) { return LevelStart::NewSettings(pageOf(level->LevelFile)); });
        });
    return runSideBySide(jobs);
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

// ---- contests: half an hour a day against made-up opponents ----
struct Contestant {
    const char* name;
    int strength;
};
constexpr Contestant contestants[] = {{"weak", 1}, {"modest", 3}, {"good", 5}};

// What he does in the days of a contest.
class TimeToPlay {
public:
    explicit TimeToPlay(int days) : _left(days * 30 * 60) {}
    bool IsLeft() const { return _left > 0; }
    void Spend(const VBotTask& play) {
        constexpr float secondsOfAMove = 4, secondsAroundALevel = 30;
        const float used = static_cast<float>(play.mapData().limit) - play.leftMoveOrTime();
        _left -= secondsAroundALevel + used * (play.runtime.mode() == VMapMode::TIME ? 1 : secondsOfAMove);
    }

private:
    float _left;
};

struct Result {
    int wins = 0, points = 0, mostTries = 0;
};

static Result playInATournament(int firstLevel, int days, int strength, int seed) {
    Own<VUserData> user = Own<VUserData>::Make();
    user->BecomeCurrent();
    const auto& levels = VTableManager::GetM3Level().entries;
    const int last = levels[levels.Count() - 1]->Id;
    Result result;
    int tries = 0;
    TimeToPlay time(days);
    for (int level = firstLevel, streak = 0; time.IsLeft();) {
        const bool isWon =
            playAsHeMeetsIt(*VTableManager::GetM3LevelByID(level), ++seed, streak, strength, [&](VBotTask& play) {
            time.Spend(play);
            constexpr float withTheBonus = 1.45f;  // which is not played here; measured by tools/economy
            const int points = play.runtime.EraseStatisticsData.tournamentScore;
            if (play.isSuccess) result.points += ToInt(withTheBonus * static_cast<float>(points));
        });
        result.mostTries = std::max(result.mostTries, ++tries);
        streak = isWon ? streak + 1 : 0;
        if (!isWon) continue;
        ++result.wins;
        tries = 0;
        if (++level > last) level = firstLevel;
    }
    return result;
}

static Result playInTheEliteTournament(int days, int strength, int seed) {
    auto config = VTableManager::GetGameConfigByID(1);
    auto line = VTableManager::GetEliteLineByID(1);
    Result result;
    int tries = 0;
    TimeToPlay time(days);
    for (int streak = 0; time.IsLeft();) {
        auto level = VTableManager::GetEliteM3LevelByID(line->GetLevelByIndex(result.wins % line->LevelCount));
        bool isWon = false;
        playWith(LevelStart::NewSettings(pageOf(level->LevelFile)), true, ++seed, boostersOfStreak(streak), strength,
                 [&](VBotTask& play) {
            time.Spend(play);
            isWon = play.isSuccess;
        });
        result.mostTries = std::max(result.mostTries, ++tries);
        streak = isWon ? streak + 1 : 0;
        if (!isWon) continue;
        ++result.wins;
        tries = 0;
        result.points += config->GetLevelScoreHardLevelByIndex(level->HardLevel);
    }
    return result;
}

static int64_t placeOf(int points, int tournament, int days, int64_t open) {
    constexpr int64_t day = 86400;
    const int64_t close = open + days * day;
    auto user = Own<VUserData>::Make();
    user->BecomeCurrent();
    auto own = Shared<UIRankItemData>::Make(user->GetUserId(), points, 0);
    UIRankData list("", "", 0, {own}, open, close);
    VTourRankDataTool::FillRankListWithRobot(list, VTableManager::GetTournamentByID(tournament), {.now = close});
    return list.selfRank;
}

static void printPlaces(int tournament, int days, const Contestant& player, int plays,
                        const Function<Result(int seed)>& takePart) {
    constexpr int listsOfEach = 20, daysBetween = 4;
    auto row = VTableManager::GetTournamentByID(tournament);
    std::vector<int64_t> places;
    Result sum;
    for (int i = 0; i < plays; ++i) {
        const Result result = takePart(i * 1000);
        sum.wins += result.wins;
        sum.points += result.points;
        sum.mostTries = std::max(sum.mostTries, result.mostTries);
        for (int list = 0; list < listsOfEach; ++list) {
            constexpr int64_t anyMidnight = 1'772'640'000, day = 86400;
            places.push_back(
                placeOf(result.points, tournament, days, anyMidnight + (i * listsOfEach + list) * daysBetween * day));
        }
    }
    std::ranges::sort(places);
    const auto percentUpTo = [&](int64_t place) {
        return 100.0 * static_cast<double>(std::ranges::upper_bound(places, place) - places.begin()) /
               static_cast<double>(places.size());
    };
    std::printf("%-8s %-8s %6.1f %8.0f %6d %6.0f %% %6.0f %% %6.0f %% %6.0f %% %8d\n", row->Name.c_str(), player.name,
                static_cast<double>(sum.wins) / (plays * days), static_cast<double>(sum.points) / plays, sum.mostTries,
                percentUpTo(1), percentUpTo(3), percentUpTo(10), percentUpTo(row->PalyerNum / 2),
                static_cast<int>(places[places.size() / 2]));
}

static bool printContests(int plays) {
    constexpr int daysOfATournament = 3, daysOfTheElite = 4, elite = 5, race = 4;
    std::puts("contest  player   wins a day  points  tries  first  top three  top ten  upper half  middle place");
    Jobs jobs;
    const Dict<int, int> firstLevels{{1, 22}, {2, 30}, {3, 41}, {race, 30}};  // as far as he is by then
    for (const auto& [tournament, firstLevel] : firstLevels)
        for (const Contestant& player : contestants)
            jobs.push_back([=] {
                printPlaces(tournament, daysOfATournament, player, plays, [=](int seed) {
                    return playInATournament(firstLevel, daysOfATournament, player.strength, seed);
                });
            });
    for (const Contestant& player : contestants)
        jobs.push_back([=] {
            printPlaces(elite, daysOfTheElite, player, plays,
                        [=](int seed) { return playInTheEliteTournament(daysOfTheElite, player.strength, seed); });
        });
    return runSideBySide(jobs);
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
    const std::string_view what = count > 2 ? arguments[2] : "";
    if (what == "rates") return !printRates(plays);
    if (what == "help") return !printHelps(plays);
    if (what == "contests") return !printContests(plays);
    if (what == "weekly" || what == "road") {
        (what == "weekly" ? playWeeks : playTheRoad)(plays);
        World::Reset();
        return Log::errors > 0;
    }
    List<int> wanted;
    List<std::string> files;
    for (int i = 2; i < count; ++i)
        if (const int level = std::atoi(arguments[i]))
            wanted.push_back(level);
        else
            files.push_back(arguments[i]);

    std::puts("level  file                 won  left when won  shuffles  a play");
    Jobs jobs;
    for (auto& file : files) jobs.push_back([=] { playOften(0, file, plays); });
    for (auto row : VTableManager::GetM3Level().entries) {
        if (count > 2 && !wanted.Contains(row->Id)) continue;
        for (auto& first : row->TutorialLevelFile)
            if (!first.empty()) jobs.push_back([=] { playOften(row->Id, first, plays); });
        jobs.push_back([=] { playOften(row->Id, row->LevelFile, plays); });
    }
    return !runSideBySide(jobs);
}
