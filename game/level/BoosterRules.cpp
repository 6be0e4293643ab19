#include "game/level/BoosterRules.h"

#include "game/events/Ask.h"
#include "game/playerdata/VM3UserData.h"
#include "game/playerdata/VUserData.h"
#include "game/runtime/Clocks.h"
#include "game/runtime/GameUtils/Random.h"
#include "game/runtime/VGameRuntime.h"
#include "game/tables/queries/Search.h"

namespace VMatch3::BoosterRules {
static VM3UserData& record() { return *VUserData::Current()->m3UserData; }

bool IsUnlimited(const std::string& boosterId) {
    return record().ifBoosterUnlimted(boosterId) || record().IfBoosterUnlimitedInCurrentLevel(boosterId);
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
        const int count = record().GetBoosterCount(booster->Id);
        if (count <= bestCount) continue;
        best = booster->Id;
        bestCount = count;
    }
    return best;
}

static void logWhyRecommended(int levelId) {
    const StableTime nextTime = record().LastRecommendTime + VGameRuntime::GameConfig()->PreBoosterRemindCd;
    Log::Info("Recommend playerprefs: " + Preferences.GetString(KEY_SHOW_RECOMMEND_BOOSTER));
    if (!VTableManager::GetM3LevelByID(levelId)) Log::Info("Recommend levelEntry is null");
    Log::Info("Recommend LastBoosterRecommendLevel: {0}", *record().LastBoosterRecommendLevel);
    Log::Info("Recommend failCount: {0}", record().GetPlayCount(levelId));
    Log::Info("Recommend waitingtime: {0}", nextTime - StableTime::Now());
    for (auto booster : VTableManager::GetBooster().entries)
        if (const std::string& id = booster->Id; id.starts_with("pre"))
            Log::Info("Recommend unlimitedByTime:{0} unlimitedInLevel:{1} count:{2}", record().ifBoosterUnlimted(id),
                      record().IfBoosterUnlimitedInCurrentLevel(id), record().GetBoosterCount(id));
}

static std::string newRecommendation(int levelId) {
    auto level = VTableManager::GetM3LevelByID(levelId);
    const bool isTooEarly = !level || levelId == record().LastBoosterRecommendLevel ||
                            record().GetPlayCount(levelId) < level->RemindPreBoosterFail || WasRecommendedLately();
    return isTooEarly ? "" : PickRecommendation(level->RemindPreBoosterId, levelId);
}

std::string CheckRecommendBooster(int levelId) {
    logWhyRecommended(levelId);
    std::string booster = Preferences.GetString(KEY_SHOW_RECOMMEND_BOOSTER);
    if (!booster.empty()) return booster;
    booster = newRecommendation(levelId);
    Preferences.SetString(KEY_SHOW_RECOMMEND_BOOSTER, booster);
    Preferences.Save();
    return booster;
}

void RecodeRecommendBooster(int levelId) {
    record().LastBoosterRecommendLevel = levelId;
    record().LastRecommendTime = StableTime::Now();
}

bool WasRecommendedLately() {
    const int since = StableTime::Now() - record().LastRecommendTime;
    return since < VGameRuntime::GameConfig()->PreBoosterRemindCd;
}
}  // namespace VMatch3::BoosterRules
