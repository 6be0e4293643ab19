// A bundle that is loaded: its files lie over those of the app.
#pragma once
#include "engine/io/ZipFile.h"

class VAssetBundleObject {
public:
    VAssetBundleObject(std::string name, Shared<ZipFile> target);
    ~VAssetBundleObject() { Release(false); }
    VAssetBundleObject(const VAssetBundleObject&) = delete;
    void Release(bool unloadAllLoadedObjects);  // all: also frees its pictures that nobody sees

    const std::string Name;  // without variant
    Shared<ZipFile> Target;  // none after its release
};
