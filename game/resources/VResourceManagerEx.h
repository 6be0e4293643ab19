// The bundles that content comes in. NOT THERE YET: all content ships with the game, and is ready at once.
#pragma once
#include "game/resources/VResourceManager.h"
#include "game/resources/VResourceStatus.h"
#include "game/runtime/InitTask.h"
#include "game/runtime/RoutineExtensions.h"

class VResourceManagerEx {
public:
    static inline bool diffIniting = false, diffInited = false, diffResourceListReady = false;
    static VResourceStatus CheckAssetLatestStatus(const std::string& /*bundle*/) { return VResourceStatus::None; }
    static Routine InitCheckResourcesCo(Shared<InitTask> /*task*/, RoutineRetWrapper<bool> settled) {
        settled.ret = true;
        co_return;
    }
    static Routine ClearOtherCachedVersionsBundle(Callback<float> /*progress*/) { co_return; }
    static Routine PreloadResources(List<std::string> /*bundles*/, Callback<float> /*progress*/) { co_return; }
    static Routine PreloadResourcesForAssetNames(List<std::string> /*assets*/, Callback<float> /*progress*/) {
        co_return;
    }
    static std::string GetOrCreateImageOrRawSpriteFromCache(const std::string& filePath) {
        return VResourceManager::CreateSync<Sprite>(filePath);
    }
};
