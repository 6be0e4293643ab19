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
    SAVED(int, _unlockType) = 0;       // 0: open from the beginning, 1: when all of _unlockParam are sold
    SAVED(std::string, _unlockParam);  // ids of packages: "1;2"
    SAVED(std::string, _state);
};

class VGroupData : public SaveRecord<VGroupData> {
public:
    void Init(int id);
    int ID() const { return _id; }
    int CurIndex() const { return _index; }
    Ptr<const VPackageData> GetPackage(int index) const;
    PackageState GetPackageState(int index) const;
    bool TakePackageReward(int index);  // makes it Sold, which may unlock others; false: the package was not open
    bool TakeBoughtPackage(int index);  // opens a package that he has paid for; false: it is Sold already
    void Settle(int64_t endOfFestival);
    bool IsSettled(int64_t endOfFestival) const;  // false when the festival has come again since, and ends then
    bool RewardTaken() const { return _rewardTaken; }
    List<int> FreePackages() const;  // the indexes of those that he can take for nothing now
    bool HasFreePackage() const { return !FreePackages().empty(); }
    bool IsAllClaimed() const;  // the last one is the prize for all others

private:
    void RefreshPackageState(int start);
    bool isMet(const std::string& parameter) const;

    SAVED(int, _id) = 0;
    SAVED(int, _index) = 0;  // up to which package he has come
    SAVED(List<VPackageData>, _packages);
    SAVED(bool, _rewardTaken) = false;   // its festival is over, and what was free is paid
    SAVED(int64_t, _endOfFestival) = 0;  // when that festival ended: if it comes again, it sells its packages anew
};

class VPackageGroupData : public SaveRecord<VPackageGroupData, OfPlayer> {
public:
    VPackageGroupData(Ref<VUserData> userData = nullptr);
    Ptr<VGroupData> GetGroupData(int id);  // made when it is missing
    bool TakePackageReward(int id, int index);
    bool TakeBoughtPackage(int id, int index);
    void DebugClear();

    // ---- when a festival is over: what was free and unlocked is still his ----
    void SetGroupExpired(const std::string& festivalId);
    bool HaveGroupExpired() const { return !_expiredFestival.empty(); }
    Ptr<VGroupData> GetExpireGroup();   // the group of the festival that SetGroupExpired has named; none without one
    List<int> GroupsOfPastFestivals();  // ids of groups that are not settled, or owe him a package again
    void SettleGroup(int id);
    static int64_t EndOfFestival(int groupId);  // in seconds since 1970; 0: no festival sells the group

private:
    SAVED(List<VGroupData>, _groups);
    SAVED(std::string, _expiredFestival);
};
}  // namespace game::model
