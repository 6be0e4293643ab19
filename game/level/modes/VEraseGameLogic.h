// The main levels, from the play button to the coins. It also sells moves and charges boosters for every mode.
#pragma once
#include "game/match3/game/VEraseRuntimeData.h"
#include "game/runtime/VLogicBase.h"

namespace VMatch3 {
class VEraseGameLogic : public VLogicBase {
public:
    static constexpr const char* KEY_SHOW_ALL_MAIN_FUR_COIN_COMPLETE = "show_all_main_fur_coin_complete";
    static constexpr const char* KEY_SHOW_RECOMMEND_BOOSTER = "erase_game_show_recommend_booster";

    // False when the player lacks the energy.
    bool PlayGame(const std::string& mainLevelFileName, int levelId, const List<ReplaceBooster>& usedItems,
                  const VEraseRuntimeData::Pages& eraseMapDatas);
    static void CheckBoosterUnlock();
    static void SetMatch3Background(int levelId);
    static int GetTableLvRewardBasicCoin(int level);  // of the nearest level that pays any

    // ---- a booster for one who keeps failing; it stays recommended until the next level is started ----
    static std::string CheckRecommendBooster(int levelId);
    static std::string RecommendBoosterItemId(int levelId);
    static bool RecommendBoosterInCD(int levelId);
    static void RecodeRecommendBooster(int levelId);

    // ---- how good the player is, from 0 to 3: good players get fewer moves ----
    MEMBER_ENUM(M3Performence, EXCELLENT, GOOD, NORMAL, SOSO, BAD, TERRIBLE)
    static M3Performence GetPerformence(const VTableM3Level::Entry& level, int attempts);
    static float GetAbilityDt(M3Performence performance, const VTableM3Level::Entry& level, int attempts);
    static void UpdateUserAbility(const VEraseRuntimeData& runtime);
    static std::string SetDifficulty(VEraseMapExtraData& settings, const VTableM3Level::Entry& level);  // for testers

private:
    void registerEvents() override;

    // Before and after a level.
    ON(GameEvents::ErasePrepare, e);
    ON(GameEvents::EraseDirectlyStart, e);
    ON(GameEvents::ErasePlayLevel, e);
    ON(GameEvents::EraseGameFinish, e);
    ON(GameEvents::EraseEndLevel, e);
    ON(GameEvents::EraseCheckBoosterUnlock) { CheckBoosterUnlock(); }
    ON(GameEvents::GameToHome);
    void GameSuccess(const Shared<VEraseRuntimeData>& runtime);
    void GameFail(const Shared<VEraseRuntimeData>& runtime, VEraseExitOption option);
    void OfferRestart(int levelId);
    void RecommendAndRestart(int levelId);
    void RestartSoon(int levelId, const std::string& boosterId = {});
    static void DebugLogRecommendBoosterData(int levelId);

    // In a level.
    ON(GameEvents::EraseTryContinueGame, e);
    ON(GameEvents::EraseTryEndGame, e);
    ON(GameEvents::PurchaseContinue, e);
    ON(GameEvents::VGA_GameStartRvAddStep, e);
    ON(GameEvents::EraseTryPlayWithVideo, e);
    ON(GameEvents::UseBoosterItemDone, e);
    ON(GameEvents::EraseLevelOperated, e);
    ON(GameEvents::EraseTracking, e);
    static void TryWatchVideo(const VEraseRuntimeData& runtimeData, const Callback<bool, bool, int>& callback);

    // When no level is left.
    ON(GameEvents::LoginFinished);
    ON(GameEvents::IsM3Clear, e);

    bool _isUnlimitEnergy = false;       // when the last level began
    bool _isM3ClearedWhenEnter = false;  // at the login, or when the last level began
};
}  // namespace VMatch3
