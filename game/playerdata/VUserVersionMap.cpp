/*
 * Compares two copies of a save by counting changes per device. IncreaseVersion raises this
 * device's number, and GetMergeResult tells from the numbers which copy to keep. Outrank and
 * ResolveConflict then raise those of the kept copy, so that the next comparison favours it.
 */
#include "game/playerdata/VUserVersionMap.h"

#include "engine/data/Codec.h"
#include "engine/data/Json.h"
#include "game/playerdata/VUserData.h"

void VUserVersionMap::IncreaseVersion() {
    if (std::string device = VUserData::GetClientId(); !device.empty()) ++_records[device];
}

VRecordMergeResult VUserVersionMap::GetMergeResult(const VUserVersionMap& server) const {
    auto newer = [&](auto& record) { return record.second > GetVersion(record.first); };
    if (std::none_of(server._records.begin(), server._records.end(), newer)) return RecordMergeResult::UseLocal;
    std::string device = VUserData::GetClientId();
    // On device A, local {A:3, B:1} against server {A:2, B:2} is a conflict: B is newer there and
    // A here. With local A at 2 the server's copy is used.
    bool alsoHere = GetVersion(device) > server.GetVersion(device);
    return alsoHere ? RecordMergeResult::Conflict : RecordMergeResult::UseServer;
}

void VUserVersionMap::Outrank(const VUserVersionMap& server) {
    if (GetMergeResult(server) == RecordMergeResult::UseLocal) return;
    for (auto& [device, version] : server._records) _records[device] = std::max(GetVersion(device), version);
    IncreaseVersion();
}

void VUserVersionMap::ResolveConflict(const VUserVersionMap& dropped) {
    for (auto& [device, version] : dropped._records) _records[device] = std::max(GetVersion(device), version);
    // All numbers end one above the highest: merged {A:3, B:2} becomes {A:4, B:4}.
    int newest = 0;
    for (auto& [device, version] : _records) newest = std::max(newest, version);
    for (auto& [device, version] : _records) version = newest + 1;
}

void VUserVersionMap::ToJson(JsonWriter& to) const {
    for (auto& [device, version] : _records) engine::writeKey(to, device.c_str(), version, JsonStyle::Plain);
}

void VUserVersionMap::FromJson(const Json& from) {
    _records.Clear();
    if (!from.is_object()) return;
    for (auto& [device, version] : from.items()) _records[device] = static_cast<int>(IntOf(from, device.c_str()));
}
