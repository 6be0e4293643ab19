/*
 * Passes changes of the download lists on to the updater and keeps the record of installed bundles
 * in step with the cache. The methods that take an asset's name look up its bundle and call their
 * twin that takes a bundle's name, so the work is done in one place. ClearAllCachedVersions joins
 * both halves: it empties the cache for a bundle, strikes it from the record and has it fetched
 * again.
 */
#include "game/resources/VOTAConfig.h"
#include "game/resources/VResourceManagerEx.h"
#include "game/resources/download/VResourceUpdater.h"
#include "game/resources/loading/VBundleCache.h"
#include "game/resources/records/VResourceRecord.h"

using Name = VAssetBundleName;

// An asset that neither record knows is passed over without an error. The callback gets a bundle's
// name, which makes the calls inside it pick the overload for bundles and not the one they stand
// in.
static void forBundleOf(const std::string& assetName, Function<void(const Name&)> change) {
    if (auto bundle = VResourceManagerEx::GetResourceInfoForAssetName(assetName)) change(bundle->AssetBundleName);
}

// ---- what is fetched when ----
void VResourceManagerEx::SetUpdateInfoPriority(const Name& name, int priority) {
    if (auto updater = ResourceUpdater()) updater->SetUpdateInfoPriority(name, priority);
}
void VResourceManagerEx::SetUpdateInfoPriority(const std::string& assetName, int priority) {
    forBundleOf(assetName, [=](const Name& name) { SetUpdateInfoPriority(name, priority); });
}
void VResourceManagerEx::UpdateInfoSort() {
    if (auto updater = ResourceUpdater()) updater->UpdateInfoSort();
}
std::string VResourceManagerEx::DumpUpdateInfo() {
    const auto updater = ResourceUpdater();
    if (!updater) return "---";
    // Sorted first, so that the text shows the current order. This sorts the updater's real list,
    // too, and not a copy.
    updater->UpdateInfoSort();
    return updater->DumpInfo();
}
// After Shutdown nobody asks for these two.
int VResourceManagerEx::StartUpdateAssetBundle(const Name& name) {
    return ResourceUpdater()->StartUpdateAssetBundle(name);
}
List<Shared<VUpdateTask>> VResourceManagerEx::GetDownloadingTasks() { return ResourceUpdater()->GetDownloadingTasks(); }

// Whether the device has room depends on which bundle comes next, so each of these moves asks anew.
void VResourceManagerEx::MoveFromUpdateToWaitList(const Name& name) {
    if (auto updater = ResourceUpdater()) updater->ChangeUpdateToWaitList(name);
    CheckStorageEnoughSilently();
}
void VResourceManagerEx::MoveFromUpdateToWaitList(const std::string& assetName) {
    forBundleOf(assetName, [](const Name& name) { MoveFromUpdateToWaitList(name); });
}
void VResourceManagerEx::MoveFromWaitToUpdateList(const Name& name) {
    if (auto updater = ResourceUpdater()) updater->ChangeWaitToUpdateList(name);
    CheckStorageEnoughSilently();
}
void VResourceManagerEx::MoveFromWaitToUpdateList(const std::string& assetName) {
    forBundleOf(assetName, [](const Name& name) { MoveFromWaitToUpdateList(name); });
}
void VResourceManagerEx::RemoveUpdateInfo(const Name& name) {
    if (auto updater = ResourceUpdater()) updater->RemoveUpdateInfo(name);
}
void VResourceManagerEx::RemoveUpdateInfo(const std::string& assetName) {
    forBundleOf(assetName, [](const Name& name) { RemoveUpdateInfo(name); });
}

void VResourceManagerEx::SwitchDownloadServer() {
    Log::Info("Too many download retry, switching download server...");
    // The switch comes first, since OTAServer() is read after it; the other way round the old
    // server would be set again.
    VOTAConfig::SwitchOTAServerRoot();
    UpdatePrefixUri(VOTAConfig::OTAServer());
}

// ---- what is installed ----
void VResourceManagerEx::ProcessABRemoveInfo(const Name& name) {
    // The bundle and its assets go together. An asset left behind would make
    // GetResourceInfoForAssetName return null instead of asking the newest list.
    ResourceRecord().RemoveBundle(name);
    ResourceRecord().RemoveAssetForResourceName(name);
}

void VResourceManagerEx::ProcessABInfo(const Name& name, int64_t length, const Hash128& hash, VLoadType loadType,
                                       bool storageInReadOnly, int bundleVer) {
    ProcessABInfoForRecord(ResourceRecord(), name, length, hash, loadType, storageInReadOnly, bundleVer);
}

// The newest list says which assets a bundle holds.
void VResourceManagerEx::ProcessABInfoForRecord(VResourceRecord& record, const Name& name, int64_t length,
                                                const Hash128& hash, VLoadType loadType, bool storageInReadOnly,
                                                int bundleVer) {
    // The assets of the former version go first, since the new one may hold fewer. If it held a
    // and b and the newest list names only a, b would otherwise still lead to this bundle.
    record.RemoveAssetForResourceName(name);
    // The entry is a new object each time and not a changed old one; isBeingReplaced compares
    // entries to notice that a bundle was installed meanwhile.
    record.SetBundle(Shared<VAssetBundleInfo>::Make(name, loadType, length, hash, storageInReadOnly, bundleVer));
    const VResourceRecord& newest = UpdateResourceRecord();
    for (const std::string& key : newest.AssetsOf(name)) {
        record.SetAsset(key, name);
        // Dependencies are set only where the newest list has some for the asset.
        if (auto needed = newest.GetAssetDependencyInfo(key)) record.SetDependencies(key, *needed);
    }
}

bool VResourceManagerEx::ClearAllCachedVersions(const Name& name, VResourceStatus updateInfoState) {
    // If the cache cannot be cleared, the record stays as it is, since the bundle may still be
    // there.
    if (!VBundleCache::ClearAllCachedVersions(name)) return false;
    // Must come before the lookup below. With the installed entry gone, GetABInfoForBundleName
    // gives that of the newest list, so its length and hash are the ones that get fetched.
    ProcessABRemoveInfo(name);
    const auto updater = ResourceUpdater();
    const VAssetBundle bundle = GetABInfoForBundleName(name);
    VResourceStatus status = VResourceStatus::None;
    updater->CheckUpdateInfoStatus(name, status);
    if (status != VResourceStatus::None || !bundle) return true;  // it comes anyway, or nobody knows it
    // From here on the bundle is on the updater's lists again, and the state given by the caller
    // decides whether it stays there.
    updater->AddResourceUpdate(name, bundle->Length, bundle->ResourceHash128);
    updater->ChangeUpdateInfoUri(name);
    // A bundle that was waiting goes back to waiting instead of being fetched at once. This call
    // also checks the storage anew.
    if (updateInfoState == VResourceStatus::DownloadWait) MoveFromUpdateToWaitList(name);
    if (updateInfoState == VResourceStatus::ResourceDiscard) updater->RemoveUpdateInfo(name);
    // True tells that the cache was cleared, not that a download was added.
    return true;
}
