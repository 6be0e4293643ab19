#include "game/resources/loading/VResourceLoader.h"

void VResourceLoader::AddUnRePlaceBundleInfo(const VAssetBundle& info) {
    if (info && m_UnReplaceBundleInfos.try_emplace(info->AssetBundleName, info).second)
        Log::Info("VResourceManager AddUnRePlaceBundleInfo bundleName: {0}", info->AssetBundleName.FullName());
}
