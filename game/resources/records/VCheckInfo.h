// What a comparison finds out about a bundle: which version is wanted, and which ones are on the device.
#pragma once
#include "game/resources/records/VAssetBundleInfo.h"

NAMED_ENUM(VCheckStatus, Unknown,
           NeedUpdateAdd,              // to fetch: no usable copy is here
           NeedUpdateReadOnlyChange,   // to fetch: another version ships with the app
           NeedUpdateReadWriteChange,  // to fetch: another version was downloaded
           StorageInReadOnly,          // it ships with the app
           StorageInReadWrite,         // it was downloaded
           Disuse)                     // nobody wants it any more

struct VVersionInfo {
    int64_t Length = 0;
    Hash128 Hash;
};

class VCheckInfo {
public:
    explicit VCheckInfo(VAssetBundleName name) : AssetBundleName(std::move(name)) {}
    void SetVersionInfo(const VVersionInfo& version);  // the wanted one
    void SetReadOnlyInfo(const VVersionInfo& version);
    void SetReadWriteInfo(const VVersionInfo& version);
    void RefreshStatus();

    const VAssetBundleName AssetBundleName;
    VCheckStatus Status = VCheckStatus::Unknown;
    bool NeedRemove = false;  // it was downloaded, and nobody wants it any more: only counted
    VVersionInfo Local;       // the copy on the device
    const VVersionInfo& Remote() const { return *TargetVersionInfo; }

private:
    void set(std::optional<VVersionInfo>& info, const VVersionInfo& version, const char* what) const;
    VCheckStatus statusOf() const;
    std::optional<VVersionInfo> TargetVersionInfo, ReadOnlyInfo, ReadWriteInfo;
};
