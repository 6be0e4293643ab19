/*
 * Compares a wanted record with what the device holds and acts on the outcome. DiffRecord fills
 * m_CheckInfos with one entry for a bundle name, RefreshCheckInfoStatus walks these entries, and
 * Apply either hands the bundle to VResourceManagerEx as present or gives it to the updater to
 * fetch. DealDownloadStatForResourceRecord runs the last two steps and saves the records, so
 * DiffRecord must have succeeded before. The loops are spread over frames, and other code runs in
 * between.
 */
#include <set>

#include "game/resources/VOTAConfig.h"
#include "game/resources/VResourceManagerEx.h"
#include "game/resources/download/VResourceUpdater.h"
#include "game/resources/loading/VBundleCache.h"
#include "game/resources/records/VResourceChecker.h"
#include "game/runtime/Progress.h"
#include "game/runtime/VGameConfig.h"

using Bundle = Shared<VAssetBundleInfo>;

// A copy: records change while somebody goes through them over many frames.
static List<Bundle> bundlesOf(const VResourceRecord& record) {
    // Only the list is copied. The entries are shared with the record, so what DiffRecord writes
    // into one shows in the record too.
    List<Bundle> all;
    for (auto& [name, info] : record.AssetBundleInfos()) all.push_back(info);
    return all;
}

// Progress is told, and a frame waited for, after full batches only. With 250 items and 100 in a
// frame it tells 0.4 and 0.8, and the last 50 run without either.
template <class T>
static Routine forEach(List<T> all, int inAFrame, Function<void(const T&)> step, Callback<float> progress) {
    for (int i = 0; i < all.Count(); ++i) {
        step(all[static_cast<size_t>(i)]);
        if ((i + 1) % inAFrame != 0) continue;
        progress(static_cast<float>(i + 1) / static_cast<float>(all.Count()));
        co_await NextFrame();
    }
}

VCheckInfo& VResourceChecker::GetOrAddCheckInfo(const VAssetBundleName& name) {
    // The first name is the key, the second builds a new entry. One that exists is left as it is,
    // so the findings of both passes meet in it.
    return m_CheckInfos.try_emplace(name, name).first->second;
}

void VResourceChecker::ClearDiffInfos() {
    m_CheckInfos.clear();
    if (auto updater = VResourceManagerEx::ResourceUpdater()) updater->CheckResourceComplete(true);
}

Routine VResourceChecker::DiffRecord(Record target, Record local, Record readOnly, bool isUseReadOnly, IsDone isDone,
                                     bool smooth, Callback<float> progress) {
    m_CheckInfos.clear();
    // On false the map stays empty and the target may be none, so callers look at this before they
    // go on.
    isDone.ret = target && local && !target->IsEmpty();
    if (!isDone.ret) co_return;

    // Names whose read-only version the first pass has set. The second pass must skip them, as
    // setting it twice throws; on a first run Compare gives the same record as target and as
    // local.
    std::set<VAssetBundleName> shipped;  // in the wanted version
    auto lookForWanted = [&](const Bundle& info) {
        VCheckInfo& found = GetOrAddCheckInfo(info->AssetBundleName);
        const VVersionInfo version{info->Length, info->ResourceHash128};
        found.SetVersionInfo(version);
        if (!isUseReadOnly || !VResourceManagerEx::IsShipped(info->AssetBundleName.FullName())) return;
        info->LoadType = VLoadType::LoadFromFile;
        info->StorageInReadOnly = true;
        found.SetReadOnlyInfo(version);
        shipped.insert(info->AssetBundleName);
    };
    co_await forEach<Bundle>(bundlesOf(*target), smooth ? 1 : 100, lookForWanted, PartOf(progress, 0, 0.5f));

    auto lookForInstalled = [&](const Bundle& info) {
        const VAssetBundleName& name = info->AssetBundleName;
        if (shipped.contains(name)) return;
        // A cached copy of the installed version goes before the shipped file, which is then not
        // noted at all.
        if (VBundleCache::IsCached(name, info->ResourceHash128))
            return GetOrAddCheckInfo(name).SetReadWriteInfo({info->Length, info->ResourceHash128});
        if (!VResourceManagerEx::IsShipped(name.FullName())) return;
        info->LoadType = VLoadType::LoadFromFile;
        info->StorageInReadOnly = true;
        // The local entry may describe a downloaded version, so the shipped list is asked what the
        // app's file really is. If that list does not have the name, nothing is noted.
        const Bundle here = readOnly && !isUseReadOnly ? readOnly->GetABInfo(name) : info;
        if (here) GetOrAddCheckInfo(name).SetReadOnlyInfo({here->Length, here->ResourceHash128});
    };
    co_await forEach<Bundle>(bundlesOf(*local), smooth ? 1 : 10, lookForInstalled, PartOf(progress, 0.5f, 1));
}

// ---- what follows from the comparison ----
Routine VResourceChecker::RefreshCheckInfoStatus(uint32_t targetVersion, int localVersion, bool smooth,
                                                 Callback<float> progress) {
    removedCount = updateCount = 0;
    updateTotalLength = 0;
    // The map may change between frames, so the names are copied and each is looked up again; one
    // that has gone is skipped.
    List<VAssetBundleName> names;
    for (auto& [name, info] : m_CheckInfos) names.push_back(name);
    auto apply = [&](const VAssetBundleName& name) {
        if (auto info = m_CheckInfos.find(name); info != m_CheckInfos.end())
            Apply(info->second, targetVersion, localVersion);
    };
    co_await forEach<VAssetBundleName>(std::move(names), smooth ? 1 : 20, apply, std::move(progress));
}

void VResourceChecker::Apply(VCheckInfo& info, uint32_t targetVersion, int localVersion) {
    using enum VCheckStatus;
    const VAssetBundleName& name = info.AssetBundleName;
    auto install = [&](VLoadType loadType, bool isShipped, int version) {
        VResourceManagerEx::ProcessABInfo(name, info.Local.Length, info.Local.Hash, loadType, isShipped, version);
    };
    // While version B is fetched, the entry of version A stays in the record and is only told
    // where A is opened from.
    auto keepOld = [&](VLoadType loadType, bool isShipped) {  // until the new one is there
        if (auto old = VResourceManagerEx::ResourceRecord().GetABInfo(name)) {
            old->LoadType = loadType;
            old->StorageInReadOnly = isShipped;
        }
    };
    // Must come first: it sets the status, and Local, which install reads.
    info.RefreshStatus();
    removedCount += info.NeedRemove;
    switch (info.Status) {
        case StorageInReadOnly: return install(VLoadType::LoadFromFile, true, localVersion);
        case StorageInReadWrite: return install(VLoadType::LoadFromCache, false, static_cast<int>(targetVersion));
        case NeedUpdateReadWriteChange: keepOld(VLoadType::LoadFromCache, false); break;
        case NeedUpdateReadOnlyChange: keepOld(VLoadType::LoadFromFile, true); break;
        case NeedUpdateAdd: VResourceManagerEx::ProcessABRemoveInfo(name); break;
        // These must not reach the lines below: a disused bundle has no wanted version, so
        // Remote() would have nothing to refer to.
        case Unknown:
        case Disuse: return;
    }
    ++updateCount;
    updateTotalLength += info.Remote().Length;
    if (auto updater = VResourceManagerEx::ResourceUpdater())
        updater->AddResourceUpdate(name, info.Remote().Length, info.Remote().Hash);
}

Routine VResourceChecker::DealDownloadStatForResourceRecord(Record target, bool smooth, Callback<float> progress) {
    co_await RefreshCheckInfoStatus(target->Version, VOTAConfig::CurrentOTAVersion, smooth, std::move(progress));
    VResourceRecord& installed = VResourceManagerEx::ResourceRecord();
    Log::Info("VResourceManager ResourceRecord Version:{0} UpdateResourceRecord Version:{1}", installed.Version,
              VResourceManagerEx::UpdateResourceRecord().Version);
    // The callers have copied the target into UpdateResourceRecord before. The version rises now,
    // even while bundles are still to be fetched.
    installed.Version = VResourceManagerEx::UpdateResourceRecord().Version;
    VResourceManagerEx::SaveResourceRecord();
    co_await NextFrame();
    target->ReadWritePath = VResourceManagerEx::ReadWritePath();
    // The next start reads this file in ApplyLastList, to count what had been fetched of this
    // list.
    if (!target->IsEmpty()) target->Save(VGameConfig::RESOURCE_LIST_LAST_FILE);
    co_await NextFrame();
}
