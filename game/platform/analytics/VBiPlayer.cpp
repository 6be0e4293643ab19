/*
 * Takes a snapshot of the current player for analytics, copying level, balances, progress,
 * unlimited boosters, win streak and beginner event into a plain struct. What doesn't apply keeps
 * its default, and without a player that is the whole struct.
 */
#include "game/platform/analytics/VBiPlayer.h"

#include "game/activities/beginner/VBeginnerEventHelper.h"
#include "game/activities/streak/VConstantWinHelper.h"
#include "game/activities/streak/VUserConstantWinData.h"
#include "game/playerdata/VM3UserData.h"
#include "game/playerdata/VUserData.h"
#include "game/runtime/VGameRuntime.h"
#include "game/tournament/VEliteTourData.h"

VBiPlayer VBiPlayer::Current() {
    VBiPlayer player;
    const auto user = VUserData::Current();
    if (!user) return player;
    player.level = user->GetLevel();
    player.coins = user->GetCoins();
    player.gems = user->GetGems();
    player.coinLimit = VGameRuntime::CoinLimit();

    const VMatch3::VM3UserData& match3 = *user->m3UserData;
    player.masterLevelsPassed = match3.masterLevelPassed;
    for (auto booster : VTableManager::GetBooster().entries) {
        if (match3.ifBoosterUnlimted(booster->Id)) player.unlimitedBoosters.Add(booster->Id);
        if (match3.IfBoosterUnlimitedInCurrentLevel(booster->Id)) player.unlimitedInThisLevel.Add(booster->Id);
    }

    player.eliteLevelsPassed = user->EliteTourData->LevelPassed;
    const VUserConstantWinData& streak = *user->constantWinData;
    // With no open streak the default of -1 stays, which tells it apart from a streak at level 0.
    if (streak.IsOpen()) player.streakLevel = streak.Level();
    const int beginnerEvent = VBeginnerEventHelper::CurrentEventId();
    // An id of 0 or below means no event and leaves the optional empty.
    if (beginnerEvent > 0) player.beginnerEvent = beginnerEvent;
    return player;
}
