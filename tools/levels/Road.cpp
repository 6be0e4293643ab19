#include "tools/levels/Road.h"

#include <cstdio>

#include "game/level/modes/LevelStart.h"
#include "game/level/modes/VEraseGameLogic.h"
#include "game/playerdata/VM3UserData.h"
#include "game/playerdata/VUserData.h"
#include "tools/levels/Measures.h"

using namespace VMatch3;

Settings BeginOnTheRoad(const VTableM3Level::Entry& level) {
    VM3UserData& record = *VUserData::Current()->m3UserData;
    record.StartLevel(level.Id);
    record.statisticsInfo.PlayLevel(VGameMode::NORMAL, level.Id);
    Settings settings = LevelStart::NewSettings(PageOf(level.LevelFile));
    settings->OpenProtectNew(VGameMode::NORMAL, level.Id);
    VEraseGameLogic::SetDifficulty(*settings, level);
    settings->SetPlayCount(record.IncreaseLevelFail(level.Id));
    return settings;
}

bool PlayAsHeMeetsIt(const VTableM3Level::Entry& level, int seed, int streak, int strength, const Look& look) {
    constexpr int streaksBegin = 13;  // as event.txt says
    VM3UserData& record = *VUserData::Current()->m3UserData;
    const Settings settings = BeginOnTheRoad(level);

    bool isWon = false;
    const Boosters boosters = level.Id >= streaksBegin ? BoostersOfStreak(streak) : Boosters();
    PlayWith(settings, HasEnergy(level.Id), seed, boosters, strength, [&](VBotTask& task) {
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

namespace {
struct OfLevel {
    int plays = 0, wonAtOnce = 0, longest = 0;
    float ability = 0;
};
}  // namespace

static void playFromTheFirstToTheLast(int player, Dict<int, OfLevel>& seen) {
    constexpr int mostAttempts = 40;
    auto user = Own<VUserData>::Make();
    user->BecomeCurrent();
    int streak = 0;
    for (auto level : VTableManager::GetM3Level().entries) {
        OfLevel& all = seen[level->Id];
        all.ability += user->m3UserData->GetAbility();
        int plays = 0;
        for (bool isWon = false; !isWon && plays < mostAttempts;) {
            isWon = PlayAsHeMeetsIt(*level, player * mostAttempts + ++plays, streak, Given("STRENGTH", strongest));
            streak = isWon ? streak + 1 : 0;
        }
        all.plays += plays;
        all.wonAtOnce += plays == 1;
        all.longest = std::max(all.longest, plays - 1);
    }
}

bool PrintTheRoad(int players) {
    Dict<int, OfLevel> seen;
    for (int player = 0; player < players; ++player) playFromTheFirstToTheLast(player, seen);
    const auto perPlayer = [players](auto sum) { return static_cast<double>(sum) / players; };
    double lost = 0;
    std::puts("level  won at once  plays  most losses  ability before");
    for (auto& [level, all] : seen) {
        std::printf("%5d  %9.0f %%  %5.1f  %11d  %14.2f\n", level, 100 * perPlayer(all.wonAtOnce), perPlayer(all.plays),
                    all.longest, perPlayer(all.ability));
        lost += perPlayer(all.plays) - 1;
    }
    std::printf("%.1f plays are lost on the way\n", lost);
    return Log::errors == 0;
}
