// The bundles that content comes in. NOT THERE YET: all content ships with the game, and is ready at once,
// unless a test says otherwise.
#pragma once
#include "game/resources/VAssetBundleInfo.h"
#include "game/resources/VLoadAssetCallbacks.h"
#include "game/resources/VResourceManager.h"
#include "game/resources/VResourceStatus.h"
#include "game/resources/images/VRunTimeImages.h"
#include "game/runtime/InitTask.h"
#include "game/runtime/RoutineExtensions.h"

class VUpdateTask;

class VResourceManagerEx : public VRunTimeImages {
public:
    static inline bool diffIniting = false, diffInited = false, diffResourceListReady = false;

    // By the name of a bundle, or of an asset in it.
    static inline Dict<std::string, VResourceStatus> states, latestStates;
    static inline Dict<std::string, VAssetBundleInfo> bundles;
    static inline List<std::string> loadedBundles;
    static VResourceStatus CheckAssetState(const std::string& name) { return states.Get(name, VResourceStatus::None); }
    static VResourceStatus CheckAssetLatestStatus(const std::string& name) {
        return latestStates.Get(name, VResourceStatus::None);
    }
    static bool IsLatestReady(const std::string& name) {  // loaded, or in no bundle
        VResourceStatus status = CheckAssetLatestStatus(name);
        return status == VResourceStatus::BundleReady || status == VResourceStatus::None;
    }
    static Ptr<const VAssetBundleInfo> GetABInfoForBundleName(const std::string& name) {
        return std::as_const(bundles).Find(name);
    }
    static Ptr<const VAssetBundleInfo> GetResourceInfoForAssetName(const std::string& assetName) {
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
