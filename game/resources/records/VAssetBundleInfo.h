// One bundle of content: what it is, and where it is opened from.
#pragma once
#include "engine/core/Hash128.h"
#include "engine/core/NamedEnum.h"
#include "engine/core/Pointers.h"
#include "game/resources/records/VAssetBundleName.h"

// How a bundle is opened. In use are LoadFromCache, for what was downloaded, and LoadFromFile, for what ships.
NAMED_ENUM(VLoadType, LoadResource, LoadFromCache, LoadFromFile, LoadFromMemory, LoadFromMemoryAndQuickDecrypt,
           LoadFromMemoryAndDecrypt)

struct VAssetBundleInfo {
    VAssetBundleInfo(VAssetBundleName name, VLoadType loadType, int64_t length, const Hash128& hash,
                     bool storageInReadOnly, int bundleVersion);

    const VAssetBundleName AssetBundleName;
    const int64_t Length;
    const Hash128 ResourceHash128;
    VLoadType LoadType;
    bool StorageInReadOnly;  // its file ships with the app
    int BundleVersion;       // of the content that it belongs to
};

// A record replaces a bundle's entry by a new one, and whoever held the old one keeps it.
using VAssetBundle = Shared<const VAssetBundleInfo>;
