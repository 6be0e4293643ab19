// From the app's start until its bundles can be used.
#include "engine/io/Files.h"
#include "game/hotupdate/VResourceLogic.h"
#include "game/resources/VResourceManagerEx.h"
#include "game/resources/download/VResourceUpdater.h"
#include "game/resources/loading/VBundleCache.h"
#include "game/resources/loading/VResourceLoader.h"
#include "game/resources/records/VResourceChecker.h"
#include "game/runtime/Progress.h"
#include "game/runtime/VGameConfig.h"

// Holds the engine version for which the cleaning last came to its end.
static constexpr const char* KEY_ENGINE_VERSION = "GAME_ENGINE_VERSION";

float VResourceManagerEx::DiffProgress() {
    // Without a checker there is nothing to compare, which counts as done.
    const auto checker = ResourceChecker();
    return checker ? checker->checkResourceProgress : 1;
}

// Bundles of another engine may not fit: the app begins with those that it ships.
void VResourceManagerEx::CheckClearAllBundleCache() {
    if (Preferences.GetString(KEY_ENGINE_VERSION) == VGameConfig::ENGINE_VERSION) return;
    VBundleCache::Clear();
    for (const char* file :
         {VGameConfig::RESOURCE_FILE, VGameConfig::RESOURCE_LIST_FILE, VGameConfig::RESOURCE_LIST_LAST_FILE})
        if (Files::Delete(ReadWritePath() + "/" + file)) Log::Info("DelayDiff: delete resource {0}", file);
    // Last, so that the next start cleans again when this one is killed.
    Preferences.SetString(KEY_ENGINE_VERSION, VGameConfig::ENGINE_VERSION);
    Preferences.Save();
}

// Downloads may have begun before the cleaning comes to an end. The next start cleans after them.
static bool isBeingReplaced(const VAssetBundle& installed) {
    // Three signs tell it: the updater has the bundle on its lists, the record holds another entry
    // by now, or an old copy is still loaded and waits to be replaced.
    const VAssetBundleName& name = installed->AssetBundleName;
    VResourceStatus download = VResourceStatus::None;
    if (auto updater = VResourceManagerEx::ResourceUpdater()) updater->CheckUpdateInfoStatus(name, download);
    return download != VResourceStatus::None || VResourceManagerEx::ResourceRecord().GetABInfo(name) != installed ||
           VResourceManagerEx::ResourceLoader().IsABLoadedAndWaitingForReplace(name);
}

Routine VResourceManagerEx::ClearOtherCachedVersionsBundle(int segmentLength, Callback<float> progress) {
    // A copy, because the routine pauses below and the record may change meanwhile; a loop over
    // the record itself would not survive that.
    const List<VAssetBundle> all = [] {
        List<VAssetBundle> bundles;
        for (auto& [name, info] : ResourceRecord().AssetBundleInfos()) bundles.push_back(info);
        return bundles;
    }();
    for (int i = 0; i < all.Count(); ++i) {
        const VAssetBundle& installed = all[static_cast<size_t>(i)];
        // Leaves before the pause below, so a bundle that is passed over neither waits for a frame
        // nor tells progress.
        if (installed->LoadType != VLoadType::LoadFromCache || isBeingReplaced(installed)) continue;
        const VAssetBundleName& name = installed->AssetBundleName;
        const bool isSuccess = VBundleCache::ClearOtherCachedVersions(name, installed->ResourceHash128);
        Log::Info("VResourceManager ClearBundle name:{0} isSuccess:{1} hash128:{2}", name.FullName(), isSuccess,
                  installed->ResourceHash128.Text());
        // Spreads the work over frames. With 25 bundles and a segmentLength of 10, it can pause
        // after the 10th and the 20th and tell 0.4 and 0.8. segmentLength must not be 0.
        if ((i + 1) % segmentLength != 0) continue;
        co_await NextFrame();
        progress(static_cast<float>(i + 1) / static_cast<float>(all.Count()));
    }
}

Routine VResourceManagerEx::CompareAndPreload(Shared<InitTask> task, int segmentLength) {
    const auto checker = ResourceChecker();
    // Raised before any of the flags is touched.
    if (!checker) throw Error("Resource Checker is null.");
    diffIniting = true;
    // Has three states: empty while the comparison runs, then true or false for whether it was
    // complete. It is shared by the callback that sets it and the wait that reads it.
    const auto isComplete = std::make_shared<std::optional<bool>>();
    RoutineManager::Instance()->StartRoutine(
        checker->InitCheckResourcesCo(task, loose([isComplete](bool complete) { *isComplete = complete; })));
    co_await Until([isComplete] { return isComplete->has_value(); });
    // The comparison has told the first two thirds of the progress (VResourceChecker::SetProgress).
    if (**isComplete)
        co_await ClearOtherCachedVersionsBundle(segmentLength, PartOf(ProgressOf(task), 2 / 3.f, 5 / 6.f));
    // Runs after an incomplete comparison, too, since the installed bundles can be used all the
    // same.
    co_await PreloadResources(VResourceLogic::GetPreloadBundleNames(), PartOf(ProgressOf(task), 5 / 6.f, 1));
    Log::Info("VResourceLogic diffed in init");
    // Set before the events go out, so that listeners who ask CheckAssetState get answers from the
    // record. After an incomplete comparison diffInited is not set here, and as long as it is
    // false the app's own files go first.
    diffResourceListReady = true;
    if (**isComplete) {
        diffInited = true;
        Send<GameEvents::ResourceManagerExInitForceDiffed>();
    }
    // Goes out in both cases, and after ResourceManagerExInitForceDiffed where that is sent.
    Send<GameEvents::ResourceManagerExPreloadReady>();
}
