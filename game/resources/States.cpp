// What features ask before they show something.
#include "game/resources/VAssetBundleDesc.h"
#include "game/resources/VOTAConfig.h"
#include "game/resources/VResourceManagerEx.h"
#include "game/resources/download/VResourceUpdater.h"
#include "game/resources/loading/VResourceLoader.h"

using enum VResourceStatus;

// A bundle, or an asset with its bundle, as both records know it.
namespace {
// Either bundle is null when its record does not know the name.
struct Asked {
    bool isOfTheApp;  // the app has its files, too
    VAssetBundle installed, newest;
};
}  // namespace

static VAssetBundle bundleOf(const VResourceRecord& record, const std::string& assetName) {
    auto asset = record.GetAssetInfo(assetName);
    return asset ? record.GetABInfo(*asset->AssetBundleName) : nullptr;
}

static Asked ask(const VAssetBundleName& name) {
    return {VAssetBundleDesc::ShouldUseResource(name.Name), VResourceManagerEx::ResourceRecord().GetABInfo(name),
            VResourceManagerEx::UpdateResourceRecord().GetABInfo(name)};
}
static Asked ask(const std::string& assetName) {
    return {VAssetBundleDesc::ShouldUseResourceByAssetName(assetName),
            bundleOf(VResourceManagerEx::ResourceRecord(), assetName),
            bundleOf(VResourceManagerEx::UpdateResourceRecord(), assetName)};
}

static bool isLoaded(const VAssetBundleInfo& info) {
    return bool(VResourceManagerEx::ResourceLoader().GetResourceObject(info.AssetBundleName));
}

// The result stays None without an updater or when the newest record does not know the bundle. Any
// other status therefore means that newest is not null.
static VResourceStatus downloadOf(const VAssetBundle& newest) {
    VResourceStatus status = None;
    if (auto updater = VResourceManagerEx::ResourceUpdater(); newest && updater)
        updater->CheckUpdateInfoStatus(newest->AssetBundleName, status);
    return status;
}
static bool isNotHere(VResourceStatus status) { return status == DownloadWait || status == ResourceDiscard; }

// ---- what can be used now ----
static VResourceStatus stateOf(const Asked& asked) {
    // The order of these tests decides. Until the list is ready the records do not count, and the
    // app's own files are the one thing that can be used.
    if (!VResourceManagerEx::diffResourceListReady) return asked.isOfTheApp ? BundleReady : DownloadWait;
    // With the list ready but the comparison not complete, the app's files still go before an
    // installed bundle.
    if (!VResourceManagerEx::diffInited && asked.isOfTheApp) return BundleReady;
    // What is installed is good enough here, even while a newer version is on its way;
    // CheckAssetLatestStatus is the stricter question.
    if (asked.installed) return isLoaded(*asked.installed) ? BundleReady : BundleUnuse;
    if (!VResourceManagerEx::diffInited) return DownloadWait;
    const VResourceStatus status = downloadOf(asked.newest);
    // isNotHere must come first: with None, newest may be null, and the second half reads from it.
    const bool hasFiles =
        isNotHere(status) && VAssetBundleDesc::IsBundleInResourcesAsSperateFiles(asked.newest->AssetBundleName.Name);
    return hasFiles ? BundleReady : status;
}

VResourceStatus VResourceManagerEx::CheckAssetState(const VAssetBundleName& name) { return stateOf(ask(name)); }
VResourceStatus VResourceManagerEx::CheckAssetState(const std::string& assetName) { return stateOf(ask(assetName)); }

// ---- the newest version ----
static VResourceStatus beforeTheComparison(const Asked& asked) {
    if (!VResourceManagerEx::diffResourceListReady) return asked.isOfTheApp ? BundleReady : DownloadWait;
    // The higher version is the one to have. With 12 being fetched and 10 as OTAVersion, the app's
    // files do not count and an installed bundle must be of version 12. With 8 and 10, the app's
    // files are ready.
    const int wanted = std::max(VResourceManagerEx::CurrentUpdatingVersion, VOTAConfig::OTAVersion);
    if (wanted == VOTAConfig::OTAVersion && asked.isOfTheApp) return BundleReady;
    if (!asked.installed || asked.installed->BundleVersion != wanted) return DownloadWait;
    return isLoaded(*asked.installed) ? BundleReady : BundleUnuse;
}

// Asked when no download is listed, so what is installed is the newest there is. A loaded copy
// that waits to be replaced is an old one, which makes the bundle BundleUnuse although something
// of it is loaded.
static VResourceStatus installedNewest(const VAssetBundle& installed) {
    if (!installed) return None;
    const VResourceLoader& loader = VResourceManagerEx::ResourceLoader();
    const bool isOld = loader.IsABLoadedAndWaitingForReplace(installed->AssetBundleName);
    return isLoaded(*installed) && !isOld ? BundleReady : BundleUnuse;
}

VResourceStatus VResourceManagerEx::CheckAssetLatestStatus(const VAssetBundleName& name) {
    const Asked asked = ask(name);
    if (!diffResourceListReady || !diffInited) return beforeTheComparison(asked);
    const VResourceStatus status = downloadOf(asked.newest);
    // A download that has not begun does not matter if the record is no newer than the app. With
    // OTAVersion 10, a record of version 10 gives BundleReady, while one of version 11 gives the
    // status of the download.
    if (isNotHere(status) && asked.isOfTheApp && ResourceRecord().Version <= VOTAConfig::OTAVersion) return BundleReady;
    // A listed download goes before what is installed, so an outdated bundle is not reported as
    // the newest.
    return status == None ? installedNewest(asked.installed) : status;
}

// After the comparison the app's own files may count as the newest version of a bundle, but not as that of an asset.
VResourceStatus VResourceManagerEx::CheckAssetLatestStatus(const std::string& assetName) {
    const Asked asked = ask(assetName);
    if (!diffResourceListReady || !diffInited) return beforeTheComparison(asked);
    const VResourceStatus status = downloadOf(asked.newest);
    return status == None ? installedNewest(asked.installed) : status;
}

bool VResourceManagerEx::IsLatestReady(const VAssetBundleName& name) {
    return IsThere(CheckAssetLatestStatus(name), true);
}
bool VResourceManagerEx::IsLatestReady(const std::string& assetName) {
    return IsThere(CheckAssetLatestStatus(assetName), true);
}

// ---- which bundle it is ----
VAssetBundle VResourceManagerEx::GetResourceInfoForAssetName(const std::string& assetName) {
    // The newest list is asked only if the installed record does not know the asset. An asset that
    // is recorded there without its bundle gives null, so the two must be removed together, as
    // ProcessABRemoveInfo does.
    const auto installed = ResourceRecord().GetAssetInfo(assetName);
    return installed ? ResourceRecord().GetABInfo(*installed->AssetBundleName)
                     : bundleOf(UpdateResourceRecord(), assetName);
}

VAssetBundle VResourceManagerEx::GetABInfoForBundleName(const VAssetBundleName& name) {
    // Once a bundle is taken out of the installed record, the same call gives the entry of the
    // newest list. ClearAllCachedVersions builds on that.
    const VAssetBundle installed = ResourceRecord().GetABInfo(name);
    return installed ? installed : UpdateResourceRecord().GetABInfo(name);
}
