// The bundles that content comes in. NOT THERE YET: all content ships with the game, and is ready at once,
// unless a test says otherwise.
#pragma once
#include "game/resources/VLoadAssetCallbacks.h"
#include "game/resources/VResourceManager.h"
#include "game/resources/VResourceStatus.h"
#include "game/resources/images/VRunTimeImages.h"
#include "game/resources/records/VAssetBundleInfo.h"
#include "game/runtime/InitTask.h"
#include "game/runtime/RoutineExtensions.h"

class VDownloadAgentHelperBase;
class VDownloadManager;
class VResourceLoader;
class VResourceRecord;
class VResourceUpdater;
class VUpdateTask;

class VResourceManagerEx : public VRunTimeImages {
public:
    static inline bool diffIniting = false, diffInited = false, diffResourceListReady = false;

    static VResourceRecord& ResourceRecord();        // what can be loaded now
    static VResourceRecord& UpdateResourceRecord();  // the newest list that was accepted
    static VResourceLoader& ResourceLoader();
    static Ptr<VResourceUpdater> ResourceUpdater();  // none after the end

    static std::string ReadOnlyPath();                   // the folder of the bundles that ship with the app
    static std::string ReadWritePath();                  // of what was downloaded
    static bool IsShipped(const std::string& fileName);  // as a file of that folder
    static const std::string& UpdatePrefixUri();         // the folder on the server that bundles are fetched from
    static void UpdatePrefixUri(const std::string& uri);
    static inline int InternetReachability = 0;  // 0: there is no network
    static inline float RetryTime = 30;          // seconds before a failed download is tried again

    // A bundle has come: from now on it is loaded from there.
    static void ProcessABInfo(const VAssetBundleName& name, int64_t length, const Hash128& hash, VLoadType loadType,
                              bool storageInReadOnly, int bundleVer);
    static void ProcessABRemoveInfo(const VAssetBundleName& name);
    static void SwitchDownloadServer();  // after too many failures

    // By the name of a bundle, or of an asset in it.
    static inline Dict<std::string, VResourceStatus> states, latestStates;
    static inline Dict<std::string, std::string> bundles;
    static inline List<std::string> loadedBundles;
    static VResourceStatus CheckAssetState(const std::string& name) { return states.Get(name, VResourceStatus::None); }
    static VResourceStatus CheckAssetLatestStatus(const std::string& name) {
        return latestStates.Get(name, VResourceStatus::None);
    }
    static VResourceStatus CheckAssetState(const VAssetBundleName& name) { return CheckAssetState(name.FullName()); }
    static VResourceStatus CheckAssetLatestStatus(const VAssetBundleName& name) {
        return CheckAssetLatestStatus(name.FullName());
    }
    static bool IsLatestReady(const std::string& name) {  // loaded, or in no bundle
        VResourceStatus status = CheckAssetLatestStatus(name);
        return status == VResourceStatus::BundleReady || status == VResourceStatus::None;
    }
    static VAssetBundle GetABInfoForBundleName(const std::string& name) {
        if (!bundles.Has(name)) return nullptr;
        return VAssetBundle::Make(VAssetBundleName(bundles.At(name)), VLoadType::LoadResource, 0, Hash128(), true, 430);
    }
    static VAssetBundle GetResourceInfoForAssetName(const std::string& assetName) {
        return GetABInfoForBundleName(assetName);
    }
    static void LoadBundle(const std::string& name, const VLoadAssetCallbacks& callbacks = {}) {
        loadedBundles.push_back(name);
        callbacks.m_LoadAssetSuccessCallback();
    }
    static void UnloadAsset(const std::string& name, bool /*withItsObjects*/) { loadedBundles.Remove(name); }
    static inline bool IsMemoryEnough = true;  // for what is still to be downloaded
    static void CheckStorageEnoughSilently() {}

    static inline Signal<Shared<VUpdateTask>, std::string> ResourceUpdateChange;  // with the message of an error

    static Routine InitCheckResourcesCo(Shared<InitTask> /*task*/, RoutineRetWrapper<bool> settled) {
        settled.ret = true;
        co_return;
    }
    static Routine ClearOtherCachedVersionsBundle(Callback<float> /*progress*/) { co_return; }
    static Routine PreloadResources(List<std::string> /*bundles*/, Callback<float> /*progress*/) { co_return; }
    static Routine PreloadResourcesForAssetNames(List<std::string> /*assets*/, Callback<float> /*progress*/) {
        co_return;
    }
};
