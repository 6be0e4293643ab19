#include "game/activities/chests/VChestConfig.h"

#include "game/activities/chests/VChestUtils.h"
#include "game/tables/defs/VTableWeeklyChChest.h"

Shared<VChestConfig> VChestConfig::CreateChestConfig(VChestType type, int id) {
    if (type == VChestType::CHALLENGE) return Shared<VChallengeChestConfig>::Make(id);
    return Shared<VLevelChestConfig>::Make(id);
}

VChallengeChestConfig::VChallengeChestConfig(int id) {
    if (auto row = VTableManager::GetWeeklyChChestByID(id)) _chest = VTableManager::GetChestByID(row->ChestId);
}

int VChallengeChestConfig::IdCount() const { return _chest ? VChestUtils::GetChestRewardCount(_chest) : 0; }

int VChallengeChestConfig::GetIdByIndex(int idx) const {
    auto reward = _chest ? VChestUtils::GetChestRewardItem(idx, _chest) : std::nullopt;
    return reward ? reward->ItemEntry->Id : -1;
}

int VChallengeChestConfig::GetNumByIndex(int idx) const {
    auto reward = _chest ? VChestUtils::GetChestRewardItem(idx, _chest) : std::nullopt;
    return reward ? reward->Count : -1;
}
