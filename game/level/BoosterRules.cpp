#include "game/level/BoosterRules.h"

#include "game/events/Ask.h"
#include "game/playerdata/VM3UserData.h"
#include "game/playerdata/VUserData.h"
#include "game/runtime/GameUtils/Random.h"
#include "game/runtime/VGameRuntime.h"
#include "game/runtime/VTimeUtils.h"
#include "game/tables/queries/Search.h"

namespace VMatch3::BoosterRules {
bool IsUnlimited(const std::string& boosterId) {
    const VM3UserData& player = *VUserData::Current()->m3UserData;
    return player.ifBoosterUnlimted(boosterId) || player.IfBoosterUnlimitedInCurrentLevel(boosterId);
}

bool IsTaughtNow(const std::string& boosterId) {
    return Ask<GameEvents::QueryBoosterForFte, std::string>(VUserData::Current()->GetLevel()) == boosterId;
}

bool IsFreeInTutorial(const std::string& boosterId) {
    return VGameRuntime::IsIntroRunning() && VGameRuntime::Feature()->IsFreeBoosterOpen == 1 && IsTaughtNow(boosterId);
}

std::string SeenUnlockedKey(const std::string& userId, const std::string& boosterId) {
    return "booster" + userId + boosterId;
}

std::string PickRecommendation(int suggestedItemId, int level) {
    auto suggested = VTableManager::GetItemByID(suggestedItemId);
    auto candidates = Where(VTableManager::GetBooster().entries, [](auto row) { return row->Id.starts_with("pre"); });
    GameUtils::ListShuffle(candidates);

    std::string best;
    int bestCount = -1;
    for (auto booster : candidates) {
        if (IsUnlimited(booster->Id) || level < booster->UnlockLevel) continue;
        if (suggested && suggested->TypeParam == booster->Id) return booster->Id;
        const int count = VUserData::Current()->m3UserData->GetBoosterCount(booster->Id);
        if (count <= bestCount) continue;
        best = booster->Id;
        bestCount = count;
    }
    return best;
}

bool WasRecommendedLately() {
    const int since = VTimeUtils::GetLocalStableTime() - VUserData::Current()->m3UserData->LastRecommendTime;
    return since < VGameRuntime::GameConfig()->PreBoosterRemindCd;
}
}  // namespace VMatch3::BoosterRules
