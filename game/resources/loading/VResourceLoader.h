// Loads assets and whole bundles, and knows which bundles are loaded. NOT THERE YET: all but those that wait to be
// replaced by what was downloaded.
#pragma once
#include "game/resources/records/VResourceRecord.h"

class VAssetBundleObject;

class VResourceLoader {
public:
    // None while the bundle is not loaded.
    Ptr<VAssetBundleObject> GetResourceObject(const VAssetBundleName& /*name*/) const { return nullptr; }

    // ---- bundles that are loaded in an older version: the new one comes into use when that is unloaded ----
    void AddUnRePlaceBundleInfo(const VAssetBundle& info);
    bool IsABLoadedAndWaitingForReplace(const VAssetBundleName& name) const {
        return m_UnReplaceBundleInfos.contains(name);
    }

private:
    std::map<VAssetBundleName, VAssetBundle> m_UnReplaceBundleInfos;
};
