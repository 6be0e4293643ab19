/*
 * Finishes an asset task once its bundle, if it has one, is loaded. The task's own m_Fetch takes
 * the asset, and the outcome goes to the callbacks of the task.
 */
#include "game/resources/loading/VLoadAgent.h"

// An asset that cannot be made must not hold up its agent, nor whoever waits for it.
static bool fetchAsset(const VLoadAssetTask& task) {
    try {
        return task.m_Fetch();
    } catch (const std::exception& error) {
        Log::Error(error.what());
        return false;
    }
}

void VLoadResourceAgent::OnResourceObjectReady() {
    // The local copy keeps the task alive, as it is still read after the success callback, during
    // which a Reset could empty m_Task.
    if (const Shared<VLoadAssetTask> task = m_Task; fetchAsset(*task)) {
        Succeed();
        if (!task->m_AssetBundleInfo) task->m_LoadAssetCallbacks.m_LoadAssetUpdateCallback(1);
        return;
    }
    const std::string& name = m_Task->m_AssetName;
    if (m_Task->m_AssetBundleInfo)
        OnError(VLoadResourceStatus::ChildAssetError,
                Format("Can not load asset '{0}' from asset bundle which is not exist.", name));
    else
        OnError(VLoadResourceStatus::NotExist,
                Format("Can not load asset '{0}' from Resource which is not exist.", name));
}
