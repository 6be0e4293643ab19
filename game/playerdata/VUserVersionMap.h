// How often each device has changed this save. It tells which of two copies is newer, or that both have moved on.
#pragma once
#include "engine/core/Dict.h"
#include "engine/data/JsonFwd.h"
#include "game/playerdata/PlayerTypes.h"

class VUserVersionMap {
public:
    using RecordMergeResult = VRecordMergeResult;

    void IncreaseVersion();  // this device's
    bool IsEmpty() const { return _records.Empty(); }
    int GetVersion(const std::string& device) const { return _records.Get(device); }
    RecordMergeResult GetMergeResult(const VUserVersionMap& server) const;
    // For when this save holds all that the server's does, though some device's number is higher there.
    void Outrank(const VUserVersionMap& server);
    void ResolveConflict(const VUserVersionMap& dropped);  // from now on newer than both on every device
    void ClearVersions() { _records.Clear(); }

    void ToJson(JsonWriter& to) const;  // { device: version }
    void FromJson(const Json& from);

private:
    Dict<std::string, int> _records;
};
