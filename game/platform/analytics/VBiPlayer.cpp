#include "game/platform/analytics/VBiPlayer.h"

#include "game/playerdata/VUserData.h"
#include "game/runtime/VGameRuntime.h"

VBiPlayer& VBiPlayer::Current() {
    static VBiPlayer player;
    if (auto user = VUserData::Current()) {
        player.level = user->GetLevel();
        player.coins = user->GetCoins();
        player.gems = user->GetGems();
        player.coinLimit = VGameRuntime::CoinLimit();
    }
    return player;
}
