#include "game/playerdata/VM3LevelStatisticsData.h"

#include <numeric>

#include "engine/data/Codec.h"
#include "game/activities/extralevel/VExtraLevelData.h"
#include "game/match3/game/VEraseRuntimeData.h"
#include "game/palace/VPalaceData.h"
#include "game/playerdata/VM3UserData.h"
#include "game/playerdata/VUserData.h"
#include "game/runtime/VGameRuntime.h"
#include "game/runtime/VTimeUtils.h"

namespace VMatch3 {
int VM3LevelPlayInfo::GetTimeId() {
    constexpr double dayBegins = 4 * VTimeUtils::One_Hour_Second;
    return static_cast<int>((LocalDate::Now().AddSeconds(-dayBegins).Date() - LocalDate::FromStamp(0)) /
                            VTimeUtils::One_Day_Second);
}

static void beginDays(List<int>& all, int days, int kept) {
    for (days = std::min(days, std::max(all.Count(), kept)); days > 0; --days) {  // more would only repeat zeros
        if (all.Count() >= kept) all.RemoveAt(0);
        all.push_back(0);
    }
}

void VM3LevelPlayInfo::PlayLevel(int mDay) {
    if (_lastPlayTimeId >= _launchGameTimeId) return;
    for (auto* all : {&lastFewDayFailedCount, &lastFewDayEnergyRunOut})
        beginDays(*all, _launchGameTimeId - _lastPlayTimeId, std::max(mDay, 1));
    _lastPlayTimeId = _launchGameTimeId;
    NotifyDataChange();
}

void VM3LevelPlayInfo::countToday(List<int>& days) {
    if (days.empty()) return;
    ++days.back();
    NotifyDataChange();
}

void VM3LevelPlayInfo::LevelSuccess() {
    _lastPlayTimeId = consumeScore = 0;
    lastFewDayFailedCount.clear();
    lastFewDayEnergyRunOut.clear();
    NotifyDataChange();
}

int VM3LevelPlayInfo::GetFailedCount() const {
    return std::accumulate(lastFewDayFailedCount.begin(), lastFewDayFailedCount.end(), 0);
}

// ---- which levels count ----

VM3LevelStatisticsData::VM3LevelStatisticsData(Ref<VUserData> userData) : SaveRecord(userData) {}
Ptr<VM3LevelStatisticsData> VM3LevelStatisticsData::Current() {
    auto player = VUserData::Current();
    return player ? &player->m3UserData->statisticsInfo : nullptr;
}

Ptr<VM3LevelPlayInfo> VM3LevelStatisticsData::GetLevelPlayInfo(VGameMode gameMode) {
    return gameMode == VGameMode::NORMAL ? &_mainLevelInfo : nullptr;
}

void VM3LevelStatisticsData::PlayLevel(VGameMode gameMode, int levelId) {
    if (auto info = GetLevelPlayInfo(gameMode)) info->PlayLevel(VTableManager::GetM3LevelByID(levelId)->FailDaysRange);
}

void VM3LevelStatisticsData::LevelFailed(VGameMode gameMode) {
    if (auto info = GetLevelPlayInfo(gameMode)) info->LevelFailed();
}

void VM3LevelStatisticsData::LevelSuccess(VGameMode gameMode) {
    if (auto info = GetLevelPlayInfo(gameMode)) info->LevelSuccess();
}

void VM3LevelStatisticsData::LevelContinue(VGameMode gameMode, int gemCost) {
    if (auto info = GetLevelPlayInfo(gameMode)) info->AddConsumeScore(gemCost);
}

static float weightOf(const std::string& boosterId) {
    auto config = VGameRuntime::GameConfig();
    if (boosterId == "pre_double_bomb") return config->PreDoubleBombConsumeRatio;
    if (boosterId == "pre_line_erase") return config->PreLineEraseConsumeRatio;
    if (boosterId == "pre_color_erase") return config->PreColorEraseConsumeRatio;
    if (boosterId == "in_shuffle") return config->InShuffleConsumeRatio;
    return 1;
}

void VM3LevelStatisticsData::UserBooster(VGameMode gameMode, const std::string& boosterId, int count) {
    auto info = GetLevelPlayInfo(gameMode);
    if (!info || count < 1) return;
    auto booster = VTableManager::GetBoosterByID(boosterId);
    int price = booster->BuyNum > 0 ? booster->BuyPrice / booster->BuyNum : booster->BuyPrice;
    info->AddConsumeScore(ToInt(static_cast<float>(count * price) * weightOf(boosterId)));
}

// ---- how often a level was tried ----

int VM3LevelStatisticsData::GetPalacePlayCount(const Palace::NodeKey& node) {
    auto level = VUserData::Current()->PalaceData->ProgressData.TryGetLevelNode(node.palaceChapterId, node.indexKey);
    return level ? level->LevelData.PlayCount() : 0;
}

int VM3LevelStatisticsData::GetPlayCountByRuntime(const VEraseRuntimeData& runtime) {
    auto player = VUserData::Current();
    if (runtime.gameMode == VGameMode::PALACE) return GetPalacePlayCount(runtime.extraMapData->extraInfo.value());
    if (runtime.gameMode == VGameMode::EXTRALEVEL) return player->ExtraLevelData->playCount();
    return player->m3UserData->GetPlayCount(runtime.levelId);
}
}  // namespace VMatch3
