// A chest whose contents the player picks from cards. One that its table lacks has no slots; what a slot lacks is -1.
#pragma once
#include "game/activities/chests/VChestType.h"
#include "game/tables/defs/VTableLevelChest.h"

class VChestConfig {
public:
    static Shared<VChestConfig> CreateChestConfig(VChestType type, int id);
    virtual ~VChestConfig() = default;

    virtual int GetAllNeedGem() const = 0;  // for all cards at once
    virtual int IdCount() const = 0;
    virtual int GetIdByIndex(int idx) const = 0;
    virtual int GetNumByIndex(int idx) const = 0;
    virtual int GetWeightByIndex(int idx) const = 0;
};

class VLevelChestConfig : public VChestConfig {
public:
    explicit VLevelChestConfig(int id) : _entry(VTableManager::GetLevelChestByID(id)) {}

    int GetAllNeedGem() const override { return _entry ? _entry->GetAllNeedGem : 0; }
    int IdCount() const override { return _entry ? 3 : 0; }
    int GetIdByIndex(int idx) const override { return _entry ? _entry->GetItemIdByIndex(idx) : -1; }
    int GetNumByIndex(int idx) const override { return _entry ? _entry->GetItemNumByIndex(idx) : -1; }
    int GetWeightByIndex(int idx) const override { return _entry ? _entry->GetItemWeightByIndex(idx) : -1; }

private:
    Row<VTableLevelChest::Entry> _entry;
};

class VChallengeChestConfig : public VChestConfig {
public:
    explicit VChallengeChestConfig(int id);

    int GetAllNeedGem() const override { return 0; }
    int IdCount() const override;
    int GetIdByIndex(int idx) const override;
    int GetNumByIndex(int idx) const override;
    int GetWeightByIndex(int) const override { return 1; }

private:
    Row<VTableChest::Entry> _chest;
};
