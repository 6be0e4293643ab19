/*
 * Keeps each bundle as a file named after its hash, in a folder named after the bundle. Store
 * compares the bytes with the hash before it writes them, then gives the file a modification time
 * that is derived from the hash. IsKnownSound later checks only that time, which spares reading
 * the whole file.
 */
#include "game/resources/loading/VBundleCache.h"

#include <filesystem>

#include "engine/io/Files.h"

static std::string rootFolder() { return Files::DataFolder() + "/bundles"; }
static std::string folderOf(const VAssetBundleName& name) { return rootFolder() + "/" + name.FullName(); }

std::string VBundleCache::PathOf(const VAssetBundleName& name, const Hash128& hash) {
    return folderOf(name) + "/" + hash.Text();
}

bool VBundleCache::IsCached(const VAssetBundleName& name, const Hash128& hash) {
    // This looks only at whether the file exists, not at what is in it.
    return hash.IsValid() && Files::Exists(PathOf(name, hash));
}

bool VBundleCache::Store(const VAssetBundleName& name, const Hash128& hash, std::string_view bytes) {
    if (!hash.IsValid() || Hash128::Of(bytes) != hash) {
        Log::Warning("the bundle {0} came damaged: it is not what {1} was made of", name.FullName(), hash.Text());
        return false;
    }
    if (!Files::Write(PathOf(name, hash), bytes)) return false;
    NoteSound(PathOf(name, hash), hash);
    return true;
}

// A time that follows from the hash. Whatever writes to the file gives it another.
static std::filesystem::file_time_type markOf(const Hash128& hash) {
    constexpr int earliest = 1'000'000'000, span = 300'000'000;  // seconds: 2001 to 2011
    // The first eight hex digits choose the second within the span: "0000000a" is 10 and gives
    // 1,000,000,010. The remainder keeps the sum below 1,300,000,000, which also fits 32 bits.
    const uint32_t digits = static_cast<uint32_t>(std::stoul(hash.Text().substr(0, 8), nullptr, 16));
    const std::chrono::sys_seconds time(std::chrono::seconds(earliest + digits % span));
    return std::chrono::file_clock::from_sys(time);
}

bool VBundleCache::IsKnownSound(const std::string& path, const Hash128& hash) {
    std::error_code error;
    // A missing file sets the error, so the answer is false. The time is read before the error is
    // looked at, as the left side of && runs first.
    return std::filesystem::last_write_time(path, error) == markOf(hash) && !error;
}

void VBundleCache::NoteSound(const std::string& path, const Hash128& hash) {
    std::error_code error;
    // An error is dropped here: the file then lacks its mark and is read in full the next time.
    std::filesystem::last_write_time(path, markOf(hash), error);
}

bool VBundleCache::ClearOtherCachedVersions(const VAssetBundleName& name, const Hash128& hash) {
    bool isClear = true;
    // A failed deletion does not end the loop. The remaining versions are still tried, and the
    // result is false.
    for (const std::string& version : Files::List(folderOf(name)))
        if (Hash128::Parse(version).IsValid() && version != hash.Text())  // a folder is another bundle's
            isClear &= Files::Delete(folderOf(name) + "/" + version);
    return isClear;
}

bool VBundleCache::Clear() {
    std::error_code error;
    std::filesystem::remove_all(rootFolder(), error);
    // A folder that does not exist is no error for remove_all, so clearing an empty cache
    // succeeds.
    return !error;
}
