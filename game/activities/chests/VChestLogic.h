// The chests of three cards: takes the gems for turning all, and grants what was picked.
#pragma once
#include "game/activities/chests/VChestConfig.h"
#include "game/runtime/VLogicBase.h"

class VChestLogic : public VLogicBase {
public:
    using Rewards = Dict<int, int>;  // how many, by item

    // ---- level chests are a chain; -1: it has not begun ----
    static int CurrentLevelChestId();
    static bool IsLevelChestUnlocked();
    static void RefreshCurrentLevelChest();  // begins the chain, once he has the level for it
    static Row<VTableLevelChest::Entry> TryToGetLevelChest(int id) { return VTableManager::GetLevelChestByID(id); }
    static int LevelToOpenCurrentLevelChest();  // -1: there is none, or it opens now

    static int PickOneRewardFromChest(const VChestConfig& chestConfig);  // 0 to 2, by weight
    static void OpenCurrentLevelChest(int openedChestId, const Rewards& pickedRewards);
    static void OpenChallengeChest(int openedChestId, const Rewards& pickedRewards);
    static void ClaimChestReward(const Rewards& pickedRewards, VChestType chestType);

private:
    void Start() override { RefreshCurrentLevelChest(); }
    ON(UserDataProps::Level) { RefreshCurrentLevelChest(); }
    ON(GameEvents::PickAllChestByGem, e);
    ON(GameEvents::ClaimChest, e);
};
