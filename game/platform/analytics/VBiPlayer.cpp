#include "game/platform/analytics/VBiPlayer.h"

#include "game/activities/beginner/VBeginnerEventHelper.h"
#include "game/activities/streak/VConstantWinHelper.h"
#include "game/activities/streak/VUserConstantWinData.h"
#include "game/playerdata/VM3UserData.h"
#include "game/playerdata/VUserData.h"
#include "game/runtime/VGameRuntime.h"
#include "game/tournament/VEliteTourData.h"

static void takeMatch3(VBiPlayer& player, const VMatch3::VM3UserData& record) {
    player.masterLevelsPassed = record.masterLevelPassed;
    player.unlimitedBoosters = {};
    player.unlimitedInThisLevel = {};
    for (auto booster : VTableManager::GetBooster().entries) {
        if (record.ifBoosterUnlimted(booster->Id)) player.unlimitedBoosters.Add(booster->Id);
        if (record.IfBoosterUnlimitedInCurrentLevel(booster->Id)) player.unlimitedInThisLevel.Add(booster->Id);
    }
}

VBiPlayer& VBiPlayer::Current() {
    static VBiPlayer player;
    if (auto user = VUserData::Current()) {
        player.level = user->GetLevel();
        player.coins = user->GetCoins();
        player.gems = user->GetGems();
        player.coinLimit = VGameRuntime::CoinLimit();
        takeMatch3(player, *user->m3UserData);
        player.eliteLevelsPassed = user->EliteTourData->LevelPassed;
        const VUserConstantWinData& streak = *user->constantWinData;
        const bool runs = streak.IsOpen();
        const int beginnerEvent = VBeginnerEventHelper::CurrentEventId();
        player.beginnerEvent = beginnerEvent > 0 ? std::optional(beginnerEvent) : std::nullopt;
        player.streakLevel = runs ? VConstantWinHelper::GetConstantWinLevel(streak.constantWinCount()) : -1;
    }
    return player;
}
