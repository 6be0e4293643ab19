// A mode whose levels come by the general level events: it hears those of its own mode, and takes the usual steps
// unless it has others.
#pragma once
#include "game/level/LevelWon.h"
#include "game/runtime/VLogicBase.h"

namespace VMatch3 {
class VBaseEraseLevelLogic : public VLogicBase {
public:
    static constexpr const char* KEY_LAST_BOOSTER_RECOMMEND_LEVEL = "last_booster_recommend_level";

    // A booster for who has failed at least `failedTimesConfig` times; not twice in a row for a level. Empty: none.
    std::string CheckRecommendBooster(const std::string& uniqueLevelId, int failedTimes, int failedTimesConfig,
                                      int remindPreBoosterId) const;
    void RecodeRecommendBooster(int uniqueLevelId) const;

protected:
    struct Reward {
        int coins = 0, bonusCoins = 0, gems = 0;
    };
    virtual VGameMode GameMode() const = 0;
    virtual std::string GetPlayTypeSlot() const = 0;  // what rewards and analytics call its levels

    virtual void OnPrepareLevel(const GameEvents::ErasePrepareLevel& e);
    virtual void OnPlayLevel(const GameEvents::ErasePlayLevel& e);
    virtual void OnEndLevel(const GameEvents::EraseEndLevel& e);
    virtual void OnGameFinish(const GameEvents::EraseGameFinish& e);
    virtual void GameFail(const Shared<VEraseRuntimeData>& runtime, VEraseExitOption option) = 0;
    virtual void BookWin(const Shared<VEraseRuntimeData>& runtime) = 0;  // with the last goal
    virtual void GameSuccess(const Shared<VEraseRuntimeData>& runtime) = 0;
    virtual bool PlayGame(const std::string& mainLevelFileName, int levelId, const List<ReplaceBooster>& usedItems,
                          const VEraseRuntimeData::Pages& eraseMapDatas) = 0;
    virtual void OnLevelComplete(const Shared<VEraseRuntimeData>& runtime);
    virtual Reward CalculateAndSendReward(VEraseRuntimeData& runtime);
    virtual void SetMatch3Background(int levelId);
    void EnterLevel(const GameEvents::ErasePlayLevel& e);
    virtual void GiveBackPrice() {}  // that was paid before the level, and it did not begin

private:
    ON(GameEvents::ErasePrepareLevel, e);
    ON(GameEvents::ErasePlayLevel, e);
    ON(GameEvents::EraseEndLevel, e);
    ON(GameEvents::EraseLevelWon, e);
    ON(GameEvents::EraseGameFinish, e);
};
}  // namespace VMatch3
