/*
 * Builds the entry of a bundle, whose name, length and hash stay fixed from then on.
 */
#include "game/resources/records/VAssetBundleInfo.h"

VAssetBundleInfo::VAssetBundleInfo(VAssetBundleName name, VLoadType loadType, int64_t length, const Hash128& hash,
                                   bool storageInReadOnly, int bundleVersion)
    : AssetBundleName(std::move(name)),
      Length(length),
      ResourceHash128(hash),
      LoadType(loadType),
      StorageInReadOnly(storageInReadOnly),
      BundleVersion(bundleVersion) {
    // A bad hash is only logged, and the entry is made all the same.
    if (loadType != VLoadType::LoadResource && !hash.IsValid())
        Log::Error("the bundle {0} has no valid hash", AssetBundleName.FullName());
}
