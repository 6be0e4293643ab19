// The main levels, from the play button to the coins.
#pragma once
#include "game/level/LevelWon.h"
#include "game/runtime/VLogicBase.h"

namespace VMatch3 {
class VEraseGameLogic : public VLogicBase {
public:
    static constexpr const char* KEY_SHOW_ALL_MAIN_FUR_COIN_COMPLETE = "show_all_main_fur_coin_complete";
    static constexpr const char* KEY_OPEN_ALL_LEVEL_CLEAR_DIALOG = "KEY_OPEN_ALL_LEVEL_CLEAR_DIALOG";

    // False when the player lacks the energy, or the tables lack the level.
    bool PlayGame(const std::string& mainLevelFileName, int levelId, const List<ReplaceBooster>& usedItems,
                  const VEraseRuntimeData::Pages& eraseMapDatas);
    static void CheckBoosterUnlock();
    static void SetMatch3Background(int levelId);
    static int GetTableLvRewardBasicCoin(int level);  // of the level, or the last before it that pays any

    // ---- how good the player is, from 0 to 3: good players get fewer moves ----
    MEMBER_ENUM(M3Performence, EXCELLENT, GOOD, NORMAL, SOSO, BAD, TERRIBLE)
    static M3Performence GetPerformence(const VTableM3Level::Entry& level, int attempts);
    static float GetAbilityDt(M3Performence performance, const VTableM3Level::Entry& level, int attempts);
    static void UpdateUserAbility(const VEraseRuntimeData& runtime);
    // Takes moves away from good players, and answers with a text that tells testers how many.
    static std::string SetDifficulty(VEraseMapExtraData& settings, const VTableM3Level::Entry& level);

private:
    void registerEvents() override;

    ON(GameEvents::ErasePrepare, e);
    ON(GameEvents::EraseDirectlyStart, e);
    ON(GameEvents::ErasePlayLevel, e);
    ON(GameEvents::EraseLevelWon, e);
    ON(GameEvents::EraseGameFinish, e);
    ON(GameEvents::EraseEndLevel, e);
    ON(GameEvents::EraseCheckBoosterUnlock) { CheckBoosterUnlock(); }
    ON(GameEvents::GameToHome);
    ON(UserDataProps::Level, e);
    void GameSuccess(const Shared<VEraseRuntimeData>& runtime);
    void GameFail(const Shared<VEraseRuntimeData>& runtime, VEraseExitOption option);
    void OfferRestart(int levelId);
    void RecommendAndRestart(int levelId);
    void RestartSoon(int levelId, const std::string& boosterId = {});

    // When no level is left.
    ON(GameEvents::LoginFinished);
    ON(GameEvents::IsM3Clear, e);

    bool _isM3ClearedWhenEnter = false;  // at the login, or when the last level began
};
}  // namespace VMatch3
