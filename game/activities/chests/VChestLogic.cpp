#include "game/activities/chests/VChestLogic.h"

#include "engine/core/Random.h"
#include "game/playerdata/ItemKind.h"
#include "game/playerdata/VUserData.h"
#include "game/playerdata/VUserDataUtils.h"
#include "game/runtime/VGameRuntime.h"
#include "game/tables/VGameTableTools.h"

LOGIC(VChestLogic, 570);

namespace {
constexpr int NO_LEVEL_CHEST = -1, FIRST_LEVEL_CHEST = 1;

const char* slotOfCardChest(VChestType type) {
    return type == VChestType::CHALLENGE ? "challenge_chest" : "level_chest";
}
}  // namespace

bool VChestLogic::IsLevelChestUnlocked() {
    return VUserData::Current()->GetLevel() >= VGameRuntime::GameConfig()->LevelChestUnlockLv;
}

void VChestLogic::RefreshCurrentLevelChest() {
    auto& current = VUserData::Current()->currentLevelChestId;
    if (*current == NO_LEVEL_CHEST && IsLevelChestUnlocked()) current = FIRST_LEVEL_CHEST;
}

int VChestLogic::CurrentLevelChestId() {
    RefreshCurrentLevelChest();
    return VUserData::Current()->currentLevelChestId;
}

int VChestLogic::LevelToOpenCurrentLevelChest() {
    const int id = CurrentLevelChestId();
    if (id == NO_LEVEL_CHEST) return -1;
    auto chest = TryToGetLevelChest(id);
    if (!chest) return VGameTableTools::GetMaxLevel() + 5;  // the next chest comes with more levels
    return VUserData::Current()->GetLevel() >= chest->NeedLevel ? -1 : chest->NeedLevel;
}

int VChestLogic::PickOneRewardFromChest(const VChestConfig& chestConfig) {
    auto weight = [&](int index) { return static_cast<float>(chestConfig.GetWeightByIndex(index)); };
    const float sum = weight(0) + weight(1) + weight(2);
    const float drawn = Random::Value() * sum;
    if (drawn < weight(0)) return 0;
    return drawn < sum - weight(2) ? 1 : 2;
}

void VChestLogic::On(GameEvents::PickAllChestByGem& e) {
    const int price = VChestConfig::CreateChestConfig(e.chestType, e.chestId)->GetAllNeedGem();
    auto paid = [price, from = e.fromPos](bool ok) {
        if (!ok) return;
        Send(GameEvents::DoPickAll::Create("gem"));
        Send(GameEvents::FlyUserResourceAnim::Create(ItemKind::Of(VItemType::GEM).itemId, from, price, {}, true));
    };
    Send(GameEvents::UserCheckAndCostItem::Create(VItemType::GEM, price, loose(paid), slotOfCardChest(e.chestType)));
}

void VChestLogic::On(GameEvents::ClaimChest& e) {
    if (e.chestType == VChestType::LEVEL)
        OpenCurrentLevelChest(e.chestId, e.pickedRewards);
    else
        OpenChallengeChest(e.chestId, e.pickedRewards);
}

// Another chest than the current one pays too, but the chain stays where it is.
void VChestLogic::OpenCurrentLevelChest(int openedChestId, const Rewards& pickedRewards) {
    const int current = CurrentLevelChestId();
    if (current == NO_LEVEL_CHEST) return;
    if (openedChestId == current) {
        auto chest = TryToGetLevelChest(current);
        if (!chest) return;
        VUserData::Current()->currentLevelChestId = chest->NextChestId;
    }
    ClaimChestReward(pickedRewards, VChestType::LEVEL);
    Send<GameEvents::ChestStatusUpdated>();
}

void VChestLogic::OpenChallengeChest(int openedChestId, const Rewards& pickedRewards) {
    ClaimChestReward(pickedRewards, VChestType::CHALLENGE);
    Send(GameEvents::ChallengeChestOpened::Create(openedChestId));
}

void VChestLogic::ClaimChestReward(const Rewards& pickedRewards, VChestType chestType) {
    for (auto& [itemId, count] : pickedRewards) {
        Log::Info("Do picked here, item {0}, count {1}", itemId, count);
        // Gems wait beside the balance, which the dialog shows for its own prices.
        const bool isGem = VUserDataUtils::GetSubType(VTableManager::GetItemByID(itemId)) == VItemType::GEM;
        Send(GameEvents::UserAddItem::Create(itemId, count, slotOfCardChest(chestType), isGem));
    }
}
