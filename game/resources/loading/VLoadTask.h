// What the load agents are asked for: a bundle, or an asset, whose bundle they load first.
#pragma once
#include "game/resources/loading/VLoadAssetCallbacks.h"
#include "game/resources/loading/VTaskPool.h"
#include "game/resources/records/VAssetBundleInfo.h"

template <class T> struct VLoadResourceTaskBase : ITask<T> {
    VLoadResourceTaskBase(VAssetBundle bundle, VLoadAssetCallbacks callbacks, int priority)
        : m_AssetBundleInfo(std::move(bundle)), m_LoadAssetCallbacks(std::move(callbacks)) {
        this->Priority = priority;
    }
    VAssetBundle m_AssetBundleInfo;  // none: the asset is among the app's own files
    VLoadAssetCallbacks m_LoadAssetCallbacks;
};

struct VLoadBundleTask : VLoadResourceTaskBase<VLoadBundleTask> {
    using VLoadResourceTaskBase::VLoadResourceTaskBase;
};

struct VLoadAssetTask : VLoadResourceTaskBase<VLoadAssetTask> {
    using Fetch = Function<bool()>;  // takes the asset, of the kind that is wanted; false when there is none
    VLoadAssetTask(std::string name, Fetch fetch, VAssetBundle bundle, VLoadAssetCallbacks callbacks, int priority)
        : VLoadResourceTaskBase(std::move(bundle), std::move(callbacks), priority),
          m_AssetName(std::move(name)),
          m_Fetch(std::move(fetch)) {}
    std::string m_AssetName;
    Fetch m_Fetch;
};
