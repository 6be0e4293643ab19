// The levels of the elite tournament. Between them the player sees its ranking, and not the home.
#pragma once
#include "game/level/modes/VBaseEraseLevelLogic.h"
#include "game/playerdata/AnotherPlayer.h"

class VEraseEliteLevelLogic : public VMatch3::VBaseEraseLevelLogic {
    using Play = VMatch3::VEraseRuntimeData;

    VMatch3::VGameMode GameMode() const override { return VMatch3::VGameMode::ELITE; }
    std::string GetPlayTypeSlot() const override { return "master_tournament"; }
    void OnPrepareLevel(const GameEvents::ErasePrepareLevel& e) override;
    void SetMatch3Background(int levelId) override;
    bool PlayGame(const std::string& mainLevelFileName, int levelId, const List<VMatch3::ReplaceBooster>& usedItems,
                  const Play::Pages& eraseMapDatas) override;
    void BookWin(const Shared<Play>& runtime) override;
    void GameSuccess(const Shared<Play>& runtime) override;
    Reward CalculateAndSendReward(Play& runtime) override;
    void GameFail(const Shared<Play>& runtime, VMatch3::VEraseExitOption option) override;
    void OnLevelComplete(const Shared<Play>& runtime) override;
    void OnEndLevel(const GameEvents::EraseEndLevel& e) override;
    bool HaveNewEventToOpen() const;  // then the home has something to tell, and the series ends

    PerPlayer<std::optional<List<int>>> _runningEventsWhenStart;  // of this series of levels
};
