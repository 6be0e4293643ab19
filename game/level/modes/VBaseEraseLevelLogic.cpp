#include "game/level/modes/VBaseEraseLevelLogic.h"

#include "game/level/BoosterRules.h"
#include "game/level/modes/LevelFade.h"
#include "game/level/modes/LevelResults.h"
#include "game/level/modes/LevelStart.h"
#include "game/playerdata/VM3UserData.h"
#include "game/playerdata/VUserData.h"
#include "game/runtime/Clocks.h"

namespace VMatch3 {
void VBaseEraseLevelLogic::On(GameEvents::ErasePrepareLevel& e) {
    if (e.GameMode == GameMode()) OnPrepareLevel(e);
}

void VBaseEraseLevelLogic::On(GameEvents::ErasePlayLevel& e) {
    if (e.gameMode == GameMode()) OnPlayLevel(e);
}

void VBaseEraseLevelLogic::On(GameEvents::EraseEndLevel& e) {
    if (e.Mode == GameMode()) OnEndLevel(e);
}

void VBaseEraseLevelLogic::On(GameEvents::EraseLevelWon& e) {
    if (e.runtime->gameMode == GameMode()) BookWin(e.runtime);
}

void VBaseEraseLevelLogic::On(GameEvents::EraseGameFinish& e) {
    if (e.runtime->gameMode == GameMode()) OnGameFinish(e);
}

// ---- the way in ----
void VBaseEraseLevelLogic::SetMatch3Background(int levelId) { LevelStart::SetMainLevelBackground(levelId, GameMode()); }

void VBaseEraseLevelLogic::OnPrepareLevel(const GameEvents::ErasePrepareLevel& e) {
    SetMatch3Background(e.LevelId);
    Send<GameEvents::EraseCheckBoosterUnlock>();
    LevelStart::WhenThereIsEnergy(loose([e] { LevelStart::ShowPregameDialog(e.GameMode, e.LevelId); }));
}

void VBaseEraseLevelLogic::OnPlayLevel(const GameEvents::ErasePlayLevel& e) {
    Send(GameEvents::ResetLevelFte::CreateMain());
    EnterLevel(e);
}

void VBaseEraseLevelLogic::EnterLevel(const GameEvents::ErasePlayLevel& e) {
    LevelFade::Enter(e.eraseMapDatas, e.endLastGame,
                     own([this, e] { return PlayGame(e.mainLevelFileName, e.levelId, e.usedItems, e.eraseMapDatas); }),
                     own([this] { GiveBackPrice(); }));
}

// ---- the way out ----
void VBaseEraseLevelLogic::OnGameFinish(const GameEvents::EraseGameFinish& e) {
    if (LevelResults::TakeResult(e))
        GameSuccess(e.runtime);
    else
        GameFail(e.runtime, e.option);
}

auto VBaseEraseLevelLogic::CalculateAndSendReward(VEraseRuntimeData& runtime) -> Reward {
    Reward reward{.coins = LevelResults::LevelCoins(runtime), .bonusCoins = LevelResults::BonusCoins(runtime)};
    LevelResults::PayCoins(runtime, reward.coins, "level");
    if (auto level = VTableManager::GetM3LevelByID(runtime.levelId))
        reward.gems = LevelResults::PayGems(runtime, level->GemReward, level->HardLevel);
    return reward;
}

void VBaseEraseLevelLogic::OnLevelComplete(const Shared<VEraseRuntimeData>& runtime) { LevelFade::LeaveWon(runtime); }

void VBaseEraseLevelLogic::OnEndLevel(const GameEvents::EraseEndLevel&) { LevelFade::LeaveLost(); }

// ---- a recommended booster ----
static std::string NameOfLevel(VGameMode mode, const std::string& uniqueLevelId) {
    return Format("{0}_{1}", mode, uniqueLevelId);
}

std::string VBaseEraseLevelLogic::CheckRecommendBooster(const std::string& uniqueLevelId, int failedTimes,
                                                        int failedTimesConfig, int remindPreBoosterId) const {
    const bool wasLast =
        Preferences.GetString(KEY_LAST_BOOSTER_RECOMMEND_LEVEL) == NameOfLevel(GameMode(), uniqueLevelId);
    if (failedTimes < failedTimesConfig || wasLast || BoosterRules::WasRecommendedLately()) return {};
    return BoosterRules::PickRecommendation(remindPreBoosterId, VUserData::Current()->GetLevel());
}

void VBaseEraseLevelLogic::RecodeRecommendBooster(int uniqueLevelId) const {
    VUserData::Current()->m3UserData->LastRecommendTime = StableTime::Now();
    Preferences.SetString(KEY_LAST_BOOSTER_RECOMMEND_LEVEL, NameOfLevel(GameMode(), std::to_string(uniqueLevelId)));
}
}  // namespace VMatch3
