// Loads bundles, and assets with the bundle that they are in. A loaded one stays until it is unloaded by name.
#pragma once
#include "game/resources/loading/VLoadAgent.h"
#include "game/resources/records/VResourceRecord.h"

class VResourceLoader {
public:
    void AddLoadResourceAgentHelper();  // one more asset can be loaded at the same time
    void AddLoadBundleAgentHelper();
    int TotalAgentCount() const { return m_TaskPool.TotalAgentCount(); }  // for assets; nobody asks yet
    void Update(float elapseSeconds, float realElapseSeconds);
    void DropTasks();  // at the end of the game; nobody hears of them

    void LoadAsset(const std::string& assetName, VLoadAssetTask::Fetch fetch, VLoadAssetCallbacks callbacks,
                   int priority = 0);
    void LoadBundle(const VAssetBundleName& name, VLoadAssetCallbacks callbacks, int priority = 0);
    // Whether the asset can be taken at once: its bundle is loaded, or it is among the app's own files. Warns in the
    // log of one that is still to be downloaded.
    bool IsAtHand(const std::string& assetName) const;
    // With `unloadAllLoadedObjects` it also frees the pictures of the bundle that nobody shows.
    void UnloadAsset(const VAssetBundleName& name, bool unloadAllLoadedObjects);

    Ptr<VAssetBundleObject> GetResourceObject(const VAssetBundleName& name) const;  // none while it is not loaded

    // ---- bundles that are loaded in an older version: the new one comes into use when that is unloaded ----
    void AddUnRePlaceBundleInfo(const VAssetBundle& info);
    bool IsABLoadedAndWaitingForReplace(const VAssetBundleName& name) const {
        return m_UnReplaceBundleInfos.contains(name);
    }
    void ProcessUnReplaceBundleInfoForRecord(VResourceRecord& record) const;  // for one that is about to be saved

private:
    struct Source {
        VLoadResourceStatus status = VLoadResourceStatus::NotReady;
        VAssetBundle bundle = nullptr;  // to take it from
    };
    static Source CheckAsset(const std::string& assetName);
    static void Install(VResourceRecord& record, const VAssetBundleInfo& info);

    LoadedBundles m_AssetBundlePool;
    VTaskPool<VLoadAssetTask> m_TaskPool;
    VTaskPool<VLoadBundleTask> m_TaskBundlePool;
    std::map<VAssetBundleName, VAssetBundle> m_UnReplaceBundleInfos;
};
