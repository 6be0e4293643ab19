/*
 * Brings a bundle into a chosen resource status for tests, without a server. Set first clears what
 * earlier calls left, then enters a small packed archive into the records, the cache or the
 * updater, and goes on to load or download it where the status asks for that. The rest lets a test
 * see whether a bundle is loaded and report download progress by hand.
 */
#include "tests/game/resources/Bundles.h"

#include "game/resources/VResourceManagerEx.h"
#include "game/resources/download/VDownloadAgentHelper.h"
#include "game/resources/download/VResourceUpdater.h"
#include "game/resources/loading/VBundleCache.h"
#include "game/resources/loading/VResourceLoader.h"

using Manager = VResourceManagerEx;

Bundles::Packed Bundles::Pack(const std::string& name, std::vector<ZipFile::Entry> files, int version) {
    if (files.empty()) files.push_back({"Test/" + name + ".txt", name});
    std::string archive = ZipFile::Pack(std::move(files));
    // Size and hash are read from the archive before the last element moves it away. Elements in
    // braces are evaluated from left to right, so this order has to stay.
    return {Shared<VAssetBundleInfo>::Make(VAssetBundleName(name), VLoadType::LoadFromCache,
                                           static_cast<int64_t>(archive.size()), Hash128::Of(archive), false, version),
            std::move(archive)};
}

static void load(const VAssetBundleName& name) {
    Manager::LoadBundle(name);
    // Loading goes on over several frames, so four are run here, with no time passing.
    for (int frame = 0; frame < 4; ++frame) World::Frame(0);
}

// The bundle stays on its way until a frame passes: only then do answers arrive.
static void download(const VAssetBundleName& name) {
    VResourceUpdater& updater = *Manager::ResourceUpdater();
    Manager::InternetReachability = 1;
    updater.AddUpdaterAgentHelper(SceneObject::Make("downloading")->Add<VUpdateAgentHelper>());
    updater.CheckResourceComplete(false);
    updater.StartUpdateAssetBundle(name);
    // The updater is driven directly instead of through World::Frame, since a frame would bring
    // the answer and end the download.
    for (int frame = 0; frame < 2; ++frame) updater.Update(0, 0);
}

void Bundles::Set(const std::string& bundle, VResourceStatus status, const List<std::string>& assets) {
    Manager::diffIniting = Manager::diffResourceListReady = Manager::diffInited = true;
    const VAssetBundleName name(bundle);
    VResourceRecord &installed = Manager::ResourceRecord(), &newest = Manager::UpdateResourceRecord();
    VResourceUpdater& updater = *Manager::ResourceUpdater();
    // The asset keys are collected before the records are cleared below. A later Set without
    // assets thus keeps those of the call before, unless the status None came in between and
    // dropped them.
    List<std::string> keys = newest.AssetsOf(name);
    // Keys are lower case under a fixed folder: "Test/A" becomes "assets/resources/test/a".
    for (const std::string& asset : assets) keys.push_back("assets/resources/" + Lower(asset));

    Manager::UnloadAsset(name, false);
    updater.RemoveUpdateInfo(name);
    for (VResourceRecord* record : {&installed, &newest}) {
        record->RemoveBundle(name);
        record->RemoveAssetForResourceName(name);
    }
    if (status == VResourceStatus::None) return;

    const Packed packed = Pack(bundle);
    newest.SetBundle(packed.info);
    for (const std::string& key : keys) newest.SetAsset(key, name);
    if (status == VResourceStatus::BundleUnuse || status == VResourceStatus::BundleReady) {
        // An installed bundle needs its archive in the cache and its entry in the installed
        // record. It is then taken out of the newest record, though its asset keys stay there.
        // BundleReady differs from BundleUnuse only in being loaded as well.
        VBundleCache::Store(name, packed.info->ResourceHash128, packed.archive);
        Manager::ProcessABInfo(name, packed.info->Length, packed.info->ResourceHash128, VLoadType::LoadFromCache, false,
                               430);
        newest.RemoveBundle(name);
        if (status == VResourceStatus::BundleReady) load(name);
        return;
    }
    // The other statuses start as a pending update. Downloading sets it going, and ResourceDiscard
    // removes the update again while the newest record still lists the bundle.
    updater.AddResourceUpdate(name, packed.info->Length, packed.info->ResourceHash128);
    if (status == VResourceStatus::Downloading) download(name);
    if (status == VResourceStatus::ResourceDiscard) updater.RemoveUpdateInfo(name);
}

bool Bundles::IsLoaded(const std::string& name) {
    return bool(Manager::ResourceLoader().GetResourceObject(VAssetBundleName(name)));
}

void Bundles::Report(const std::string& name, VTaskStatus status, float progress) {
    // The task is made just for this report and handed straight to the manager, so no download has
    // to run.
    auto download = Shared<VUpdateTask>::Make(Shared<VUpdateInfo>::Make(VAssetBundleName(name)));
    download->Status = status;
    download->Progress = progress;
    Manager::ResourceUpdateChange(download, "");
}
