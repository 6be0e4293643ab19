#include "game/shell/profile/VHeadIconManagerData.h"

#include "engine/data/Codec.h"
#include "game/playerdata/VUserData.h"
#include "game/tables/VGameTableTools.h"

bool VHeadIconData::Add(int id) {
    if (IsCollected(id)) return false;
    _ownIconList.push_back(id);
    _newIconList.push_back(id);
    return true;
}

void VHeadIconData::Remove(int id) {
    _ownIconList.Remove(id);
    _newIconList.Remove(id);
}

void VHeadIconData::Clear() {
    _ownIconList.clear();
    _newIconList.clear();
}

static int keyOf(VDecoratorType type) { return static_cast<int>(type); }

VHeadIconManagerData::VHeadIconManagerData(Ref<VUserData> userData) : SaveRecord(userData) {
    for (DecoratorType type : AllOf<DecoratorType>()) _dataMap[keyOf(type)] = {};
}

bool VHeadIconManagerData::Knows(DecoratorType type, const char* operation) const {
    if (_dataMap.Has(keyOf(type))) return true;
    Log::Error("<VHeadIconManagerData.{0}> Cannot find selected DecoratorType: {1}", operation, NameOf(type));
    return false;
}

void VHeadIconManagerData::Add(DecoratorType type, int id) {
    if (!Knows(type, "Add") || !_dataMap.At(keyOf(type)).Add(id)) return;
    NotifyDataChange();
    _userData->NotifyAddHeadDecorator(type, id);
}

void VHeadIconManagerData::Check(DecoratorType type, int id) {
    if (Knows(type, "Check") && _dataMap.At(keyOf(type)).Check(id)) NotifyDataChange();
}

bool VHeadIconManagerData::IsNew(DecoratorType type, int id) const {
    return Knows(type, "IsNew") && _dataMap.At(keyOf(type)).IsNew(id);
}

bool VHeadIconManagerData::IsCollected(DecoratorType type, int id) const {
    return Knows(type, "IsCollected") && _dataMap.At(keyOf(type)).IsCollected(id);
}

bool VHeadIconManagerData::HasNew(DecoratorType type) const {
    return Knows(type, "HasNew") && _dataMap.At(keyOf(type)).HasNew();
}

bool VHeadIconManagerData::HasNewDecorator() const {
    for (auto& [type, collection] : _dataMap)
        if (collection.HasNew()) return true;
    return false;
}

void VHeadIconManagerData::Remove(DecoratorType type, int id) {
    auto collection = _dataMap.Find(keyOf(type));
    if (!collection) return;
    collection->Remove(id);
    NotifyDataChange();
}

void VHeadIconManagerData::Clear() {
    for (auto& [type, collection] : _dataMap) collection.Clear();
    _userData->SetPlayerHeadIconId(VGameTableTools::GetDefaultHeadIconId());
    _userData->SetPlayerHeadFrameId(VGameTableTools::GetDefaultHeadFrameId("normal"));
}
