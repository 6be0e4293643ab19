/*
 * Opens the file of a bundle through std::async, so that the agent can poll IsDone in each frame
 * and fetch the result with Take. Open chooses the place by load type: the cache, where the
 * content is checked against its hash, or else one of the two folders. The result holds either the
 * bundle or a message that says why there is none.
 */
#include "game/resources/loading/VLoadResourceAgentHelper.h"

#include "engine/io/Files.h"
#include "game/resources/VResourceManagerEx.h"
#include "game/resources/loading/VBundleCache.h"

using Opened = VLoadResourceAgentHelper::Opened;

static Opened opened(Shared<ZipFile> bundle, const std::string& path) {
    if (!bundle)
        return {nullptr, Format("Can not load asset bundle from file '{0}' which is not a valid asset bundle.", path)};
    for (const std::string& name : bundle->Names())
        if (name.ends_with(".wav") || name.ends_with(".ogg")) bundle->Unpack(name);  // no frame waits for music
    return {bundle, {}};
}

static Opened readFile(const std::string& path) { return opened(ZipFile::Open(path), path); }

// What the disk has spoilt goes, so that it is fetched again.
static Opened readFileCache(const std::string& path, const Hash128& hash) {
    // If the mark fits but the file does not open as a zip, the code goes on to read and check all
    // of it.
    if (VBundleCache::IsKnownSound(path, hash))
        if (Shared<ZipFile> bundle = ZipFile::Open(path)) return opened(bundle, path);
    auto bytes = Files::Read(path);
    if (!bytes) return {nullptr, Format("Load resource {0} not download", path)};
    if (Hash128::Of(*bytes) == hash) {
        // The mark is set again, so that the next start can skip reading the whole file.
        VBundleCache::NoteSound(path, hash);
        return opened(ZipFile::Open(path), path);
    }
    Files::Delete(path);
    return {nullptr, Format("Load resource {0} not download: it was damaged", path)};
}

void VLoadResourceAgentHelper::Open(const VAssetBundleInfo& bundle) {
    const VAssetBundleName& name = bundle.AssetBundleName;
    const std::string folder =
        bundle.StorageInReadOnly ? VResourceManagerEx::ReadOnlyPath() : VResourceManagerEx::ReadWritePath();
    // Both lambdas hold copies of the path and hash rather than the reference to the bundle info,
    // as they may run after this method has returned.
    std::function<Opened()> open = [file = folder + "/" + name.FullName()] { return readFile(file); };
    if (bundle.LoadType == VLoadType::LoadFromCache)
        open = [path = VBundleCache::PathOf(name, bundle.ResourceHash128), hash = bundle.ResourceHash128] {
            return readFileCache(path, hash);
        };
    m_Request = std::async(Files::HasThread() ? std::launch::async : std::launch::deferred, std::move(open));
}

bool VLoadResourceAgentHelper::IsDone() const {
    // Without threads the work is deferred and starts only in Take. The status is then "deferred",
    // which must count as done, or the agent would poll forever.
    return m_Request.valid() && m_Request.wait_for(std::chrono::seconds(0)) != std::future_status::timeout;
}

// This leaves the future invalid, so each Open allows one Take. Deferred work runs here, on the
// caller's thread, and an exception from the work comes out here too.
Opened VLoadResourceAgentHelper::Take() { return m_Request.get(); }
