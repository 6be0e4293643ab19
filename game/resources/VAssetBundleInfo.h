// One bundle of content. NOT THERE YET: all but its name.
#pragma once
#include <string>

struct VAssetBundleInfo {
    std::string AssetBundleName;
};
