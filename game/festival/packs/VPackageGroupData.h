// The groups of packages that festivals sell. In each some are free and some are bought; having them unlocks the next.
#pragma once
#include "game/playerdata/PlayerRecord.h"
#include "game/tables/defs/VTableJigsawPackage.h"
#include "game/tables/defs/VTableJigsawPackageGroup.h"

NAMED_ENUM(PackageState, Lock, Unlock, Sold)

namespace game::model {
class VPackageData : public SaveRecord<VPackageData> {
public:
    using Group = Row<VTableJigsawPackageGroup::Entry>;
    void Init(Group group, int index);
    int ID() const { return _id; }
    PackageState State() const;
    Row<VTableJigsawPackage::Entry> PackEntry() const { return VTableManager::GetJigsawPackageByID(_id); }
    bool IsFree() const;
    bool TryUnlock() { return move(PackageState::Lock, PackageState::Unlock); }
    bool TryTakeReward() { return move(PackageState::Unlock, PackageState::Sold); }

private:
    friend class VGroupData;
    bool move(PackageState from, PackageState to);

    SAVED(int, _id) = 0;
    SAVED(int, _unlockType) = 0;       // 0: open, 1: when all of the next are sold
    SAVED(std::string, _unlockParam);  // "1;2"
    SAVED(std::string, _state);
};

class VGroupData : public SaveRecord<VGroupData> {
public:
    void Init(int id);
    int ID() const { return _id; }
    int CurIndex() const { return _index; }
    Ptr<const VPackageData> GetPackage(int index) const;
    PackageState GetPackageState(int index) const;
    bool TakePackageReward(int index);  // it is sold from then on, and may unlock others; false: it is not open
    bool TakeBoughtPackage(int index);  // for one that he has paid for; false: it is sold already
    void Settle(int64_t endOfFestival);
    bool IsSettled(int64_t endOfFestival) const;  // for the festival that ends then, and no later one
    bool RewardTaken() const { return _rewardTaken; }
    List<int> FreePackages() const;  // that wait for him: their indexes
    bool HasFreePackage() const { return !FreePackages().empty(); }
    bool IsAllClaimed() const;  // the last one is the prize for all others

private:
    void RefreshPackageState(int start);
    bool isMet(const std::string& parameter) const;

    SAVED(int, _id) = 0;
    SAVED(int, _index) = 0;  // the latest that was unlocked
    SAVED(List<VPackageData>, _packages);
    SAVED(bool, _rewardTaken) = false;   // its festival is over, and what was free is paid
    SAVED(int64_t, _endOfFestival) = 0;  // of that one: when it comes again it sells them anew
};

class VPackageGroupData : public SaveRecord<VPackageGroupData, OfPlayer> {
public:
    VPackageGroupData(Ref<VUserData> userData = nullptr);
    Ptr<VGroupData> GetGroupData(int id);  // made when it is missing; for the length of a call
    bool TakePackageReward(int id, int index);
    bool TakeBoughtPackage(int id, int index);
    void DebugClear();

    // ---- when a festival is over: what was free and unlocked is still his ----
    void SetGroupExpired(const std::string& festivalId);
    bool HaveGroupExpired() const { return !_expiredFestival.empty(); }
    Ptr<VGroupData> GetExpireGroup();   // of the last one that ended before his eyes; none: there is no such
    List<int> GroupsOfPastFestivals();  // that still owe him something, also by an order that came late
    void SettleGroup(int id);
    static int64_t EndOfFestival(int groupId);  // in its present year

private:
    SAVED(List<VGroupData>, _groups);
    SAVED(std::string, _expiredFestival);
};
}  // namespace game::model
