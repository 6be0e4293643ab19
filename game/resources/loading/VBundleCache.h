// Downloaded bundles, in the data folder by name and content, so that it does not matter which server they came from.
#pragma once
#include "game/resources/records/VAssetBundleInfo.h"

class VBundleCache {
public:
    static bool IsCached(const VAssetBundleName& name, const Hash128& hash);
    static std::string PathOf(const VAssetBundleName& name, const Hash128& hash);
    // False, and nothing is kept, unless these are the bytes that the hash was made of.
    static bool Store(const VAssetBundleName& name, const Hash128& hash, std::string_view bytes);
    // What was checked when it came, or read in full once, is known to be sound until something writes to the file, or
    // a part of it turns out to be damaged (see ZipFile): reading all of the music takes a tenth of a start.
    static bool IsKnownSound(const std::string& path, const Hash128& hash);
    static void NoteSound(const std::string& path, const Hash128& hash);

    // These answer whether nothing is left of what had to go.
    static bool ClearOtherCachedVersions(const VAssetBundleName& name, const Hash128& hash);
    static bool ClearAllCachedVersions(const VAssetBundleName& name) { return ClearOtherCachedVersions(name, {}); }
    static bool Clear();
};
