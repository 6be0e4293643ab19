#include "game/festival/packs/VPackageGroupData.h"

#include "engine/data/Codec.h"
#include "game/festival/VFestivalHelper.h"

namespace game::model {
// ---- a package ----
void VPackageData::Init(Group group, int index) {
    _id = group->GetPckIdByIndex(index);
    _unlockType = group->GetPckUnlockTypeByIndex(index);
    _unlockParam = group->GetPckUnlockTypeParamByIndex(index);
    _state = NameOf(State());
}

PackageState VPackageData::State() const {
    return ParseEnum<PackageState>(_state).value_or(_unlockType == 0 ? PackageState::Unlock : PackageState::Lock);
}

bool VPackageData::IsFree() const {
    auto entry = PackEntry();
    return entry && entry->IsIap == 0;
}

bool VPackageData::move(PackageState from, PackageState to) {
    if (State() != from) return false;
    _state = NameOf(to);
    return true;
}

// ---- a group ----
void VGroupData::Init(int id) {
    _id = id;
    auto group = VTableManager::GetJigsawPackageGroupByID(id);
    for (int i = 0; group && i < group->PckIdCount; ++i) _packages.emplace_back().Init(group, i);
}

Ptr<const VPackageData> VGroupData::GetPackage(int index) const {
    if (index >= 0 && index < _packages.Count()) return &_packages[index];
    Log::Info("[VPackageGroupData] GetPackageState :index out of range");
    return nullptr;
}

PackageState VGroupData::GetPackageState(int index) const {
    auto package = GetPackage(index);
    return package ? package->State() : PackageState::Lock;
}

bool VGroupData::TakePackageReward(int index) {
    if (!GetPackage(index) || !_packages[index].TryTakeReward()) {
        Log::Info("[VPackageGroupData] TakePackageReward error index {0} pacage state is:{1},can't buy!", index,
                  NameOf(GetPackageState(index)));
        return false;
    }
    RefreshPackageState(index + 1);
    return true;
}

bool VGroupData::isMet(const std::string& parameter) const {
    return std::ranges::all_of(Split(parameter, ';'), [&](const std::string& cell) {
        int id = 0;
        if (!TryParse(cell, id)) {
            Log::Error("[VPackageGroupData] RefreshPackageState package unlock param is not int, param:{0}", parameter);
            return true;  // a mistake in the table locks nothing
        }
        auto package = std::ranges::find(_packages, id, &VPackageData::_id);
        return package != _packages.end() && package->State() == PackageState::Sold;
    });
}

void VGroupData::RefreshPackageState(int start) {
    constexpr int AFTER_OTHERS = 1;
    int unlocked = _index;
    for (int i = start; i < _packages.Count(); ++i) {
        VPackageData& package = _packages[i];
        if (package._unlockType != AFTER_OTHERS || !isMet(package._unlockParam) || !package.TryUnlock()) continue;
        if (unlocked == _index) unlocked = i;
    }
    _index = std::max(_index, unlocked);
}

// What is paid is his, though another phone may have had what unlocks it.
bool VGroupData::TakeBoughtPackage(int index) {
    if (GetPackage(index)) _packages[index].TryUnlock();
    return TakePackageReward(index);
}

static bool isFreeNow(const VPackageData& package) {
    return package.State() == PackageState::Unlock && package.IsFree();
}

List<int> VGroupData::FreePackages() const {
    List<int> indexes;
    for (int i = 0; i < _packages.Count(); ++i)
        if (isFreeNow(_packages[i])) indexes.push_back(i);
    return indexes;
}

void VGroupData::Settle(int64_t endOfFestival) {
    _rewardTaken = true;
    _endOfFestival = endOfFestival;
}

bool VGroupData::IsSettled(int64_t endOfFestival) const { return _rewardTaken && endOfFestival <= _endOfFestival; }

bool VGroupData::IsAllClaimed() const { return _packages.empty() || _packages.back().State() == PackageState::Sold; }

// ---- all groups ----
VPackageGroupData::VPackageGroupData(Ref<VUserData> userData) : SaveRecord(userData) {}

static Row<VTableFestival::Entry> festivalOfGroup(int id) {
    return First(HouseQueries::GetFestivals(), [id](auto festival) { return festival->JigsawPackageGroupId1 == id; });
}

int64_t VPackageGroupData::EndOfFestival(int groupId) {
    auto festival = festivalOfGroup(groupId);
    return festival ? VFestivalHelper::GetFestivalEndTime(festival->PlatformId).Unix() : 0;
}

Ptr<VGroupData> VPackageGroupData::GetGroupData(int id) {
    auto known = std::ranges::find(_groups, id, &VGroupData::ID);
    if (known != _groups.end() && (!known->RewardTaken() || known->IsSettled(EndOfFestival(id)))) return &*known;
    if (known != _groups.end()) _groups.erase(known);  // its festival has come again
    VGroupData& group = _groups.emplace_back();
    group.Init(id);
    NotifyDataChange();
    return &group;
}

bool VPackageGroupData::TakePackageReward(int id, int index) {
    if (!GetGroupData(id)->TakePackageReward(index)) return false;
    NotifyDataChange();
    return true;
}

bool VPackageGroupData::TakeBoughtPackage(int id, int index) {
    if (!GetGroupData(id)->TakeBoughtPackage(index)) return false;
    NotifyDataChange();
    return true;
}

static bool isOver(int groupId) {
    auto festival = festivalOfGroup(groupId);
    return festival && VFestivalHelper::IsFestivalExpired(festival->PlatformId) &&
           !VFestivalHelper::IsDuringFestivalOTGenerally(festival->PlatformId);
}

void VPackageGroupData::SetGroupExpired(const std::string& festivalId) {
    _expiredFestival = festivalId;
    NotifyDataChange();
}

Ptr<VGroupData> VPackageGroupData::GetExpireGroup() {
    auto festival = HouseQueries::GetFestivalByFestivalId(_expiredFestival);
    return festival && festival->JigsawPackageGroupId1 > 0 ? GetGroupData(festival->JigsawPackageGroupId1) : nullptr;
}

// Looks at all groups, since festivals that ended while he was away have told nobody.
List<int> VPackageGroupData::GroupsOfPastFestivals() {
    GetExpireGroup();  // makes the group of who has never looked at it: its free package is his too
    List<int> ids;
    for (const VGroupData& group : _groups)
        if (isOver(group.ID()) && (!group.RewardTaken() || group.HasFreePackage())) ids.push_back(group.ID());
    return ids;
}

// The group stays: a late order would make it anew, with its free package to be had again.
void VPackageGroupData::SettleGroup(int id) {
    Log::Info("[VPackageGroupData] SettleGroup:{0}", id);
    GetGroupData(id)->Settle(EndOfFestival(id));
    _expiredFestival.clear();
    NotifyDataChange();
}

void VPackageGroupData::DebugClear() {
    _groups.clear();
    NotifyDataChange();
}
}  // namespace game::model
