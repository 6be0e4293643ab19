// The levels on the palace's map. They cost and pay what the palace has, and take no part in the home's events.
#pragma once
#include "game/level/modes/VBaseEraseLevelLogic.h"

namespace VMatch3 {
class VErasePalaceLogic : public VBaseEraseLevelLogic {
public:
    static constexpr const char* ScreenFadeEnterMapFadeOutAnimName = "Scene_change1_palace_disappear";
    const Palace::NodeKey& LevelParam() const { return _levelParam; }

private:
    VGameMode GameMode() const override { return VGameMode::PALACE; }
    std::string GetPlayTypeSlot() const override { return _levelParam.IsMain() ? "palace_main" : "palace_extra"; }
    void SetMatch3Background(int levelId) override;
    void OnPrepareLevel(const GameEvents::ErasePrepareLevel& e) override;
    void OnPlayLevel(const GameEvents::ErasePlayLevel& e) override;
    void GiveBackPrice() override;
    bool PlayGame(const std::string& mainLevelFileName, int levelId, const List<ReplaceBooster>& usedItems,
                  const VEraseRuntimeData::Pages& eraseMapDatas) override;
    ON(GameEvents::EraseTryContinueGame, e);
    void BookWin(const Shared<VEraseRuntimeData>& runtime) override;
    void GameSuccess(const Shared<VEraseRuntimeData>& runtime) override;
    void GameFail(const Shared<VEraseRuntimeData>& runtime, VEraseExitOption option) override;
    void OnEndLevel(const GameEvents::EraseEndLevel& e) override;

    std::string RecommendBooster(int levelId, int failedTimes) const;
    void OfferRestart(const Shared<VEraseRuntimeData>& runtime, int failedTimes);
    void ReportResult(const VEraseRuntimeData& play, const std::string& result, int stars, int tickets) const;

    Palace::NodeKey _levelParam;  // the level that is played, or was played last
};
}  // namespace VMatch3
