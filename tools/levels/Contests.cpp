// Tournaments and races: half an hour a day against made-up opponents.
#include <cstdio>

#include "game/level/modes/LevelStart.h"
#include "game/playerdata/VUserData.h"
#include "game/tables/defs/VTableEliteLine.h"
#include "game/tables/defs/VTableEliteM3Level.h"
#include "game/tournament/VTourRankDataTool.h"
#include "tools/levels/Measures.h"
#include "tools/levels/Road.h"
#include "tools/levels/SideBySide.h"

using namespace VMatch3;

namespace {
struct Contestant {
    const char* name;
    int strength;
};
constexpr Contestant contestants[] = {{"weak", weakest}, {"modest", 3}, {"good", strongest}};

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
    int tries = 0;   // at the level that he plays
    int streak = 0;  // levels won in a row

    void Note(bool isWon) {
        mostTries = std::max(mostTries, ++tries);
        streak = isWon ? streak + 1 : 0;
        if (!isWon) return;
        ++wins;
        tries = 0;
    }
};
}  // namespace

// ---- he takes part ----
static Result playInATournament(int firstLevel, int days, int strength, int seed) {
    Own<VUserData> user = Own<VUserData>::Make();
    user->BecomeCurrent();
    const auto& levels = VTableManager::GetM3Level().entries;
    const int last = levels[levels.Count() - 1]->Id;
    Result result;
    TimeToPlay time(days);
    for (int level = firstLevel; time.IsLeft();) {
        auto row = VTableManager::GetM3LevelByID(level);
        const bool isWon = PlayAsHeMeetsIt(*row, ++seed, result.streak, strength, [&](VBotTask& play) {
            time.Spend(play);
            constexpr float withTheBonus = 1.45f;  // which is not played here; measured by tools/economy
            const int points = play.runtime.EraseStatisticsData.tournamentScore;
            if (play.isSuccess) result.points += ToInt(withTheBonus * static_cast<float>(points));
        });
        result.Note(isWon);
        if (isWon && ++level > last) level = firstLevel;
    }
    return result;
}

static Result playInTheEliteTournament(int days, int strength, int seed) {
    auto config = VTableManager::GetGameConfigByID(1);
    auto line = VTableManager::GetEliteLineByID(1);
    Result result;
    TimeToPlay time(days);
    while (time.IsLeft()) {
        auto level = VTableManager::GetEliteM3LevelByID(line->GetLevelByIndex(result.wins % line->LevelCount));
        bool isWon = false;
        const Settings settings = LevelStart::NewSettings(PageOf(level->LevelFile));
        PlayWith(settings, true, ++seed, BoostersOfStreak(result.streak), strength, [&](VBotTask& play) {
            time.Spend(play);
            isWon = play.isSuccess;
        });
        result.Note(isWon);
        if (isWon) result.points += config->GetLevelScoreHardLevelByIndex(level->HardLevel);
    }
    return result;
}

// ---- how he does among the others ----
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

bool PrintContests(int plays) {
    constexpr int daysOfATournament = 3, daysOfTheElite = 4, elite = 5, race = 4;
    std::puts("contest  player   wins a day  points  tries  first  top three  top ten  upper half  middle place");
    Jobs jobs;
    const Dict<int, int> firstLevels{{1, 22}, {2, 30}, {3, 41}, {race, 30}};  // by tournament: how far he is by then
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
    return RunSideBySide(jobs);
}
