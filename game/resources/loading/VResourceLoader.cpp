/*
 * Decides where an asset is to come from and hands the loading to two task pools, one for assets
 * and one for bundles. CheckAsset makes the decision from the installed record and the update
 * record; LoadAsset turns it into a task, and Update steps the agents that run it. The agents of
 * both pools put loaded bundles into m_AssetBundlePool, where IsAtHand and UnloadAsset look for
 * them. Infos in m_UnReplaceBundleInfos wait until UnloadAsset has taken out the loaded bundle of
 * the same name.
 */
#include "game/resources/loading/VResourceLoader.h"

#include "game/resources/VAssetBundleDesc.h"
#include "game/resources/VOTAConfig.h"
#include "game/resources/VResourceManagerEx.h"

void VResourceLoader::AddLoadResourceAgentHelper() {
    // Each agent keeps a reference to m_AssetBundlePool, so a bundle that was loaded for its own
    // sake also serves the assets in it.
    m_TaskPool.AddAgent(Own<ITaskAgent<VLoadAssetTask>>(new VLoadResourceAgent(m_AssetBundlePool)));
}
void VResourceLoader::AddLoadBundleAgentHelper() {
    m_TaskBundlePool.AddAgent(Own<ITaskAgent<VLoadBundleTask>>(new VLoadBundleAgent(m_AssetBundlePool)));
}

void VResourceLoader::Update(float elapseSeconds, float realElapseSeconds) {
    m_TaskPool.Update(elapseSeconds, realElapseSeconds);
    m_TaskBundlePool.Update(elapseSeconds, realElapseSeconds);
}

void VResourceLoader::DropTasks() {
    m_TaskPool.RemoveAllTasks();
    m_TaskBundlePool.RemoveAllTasks();
}

Ptr<VAssetBundleObject> VResourceLoader::GetResourceObject(const VAssetBundleName& name) const {
    auto i = m_AssetBundlePool.find(name);
    return i == m_AssetBundlePool.end() ? nullptr : i->second.get();
}

// ---- where an asset is ----
// InResource: among the app's own files. Ok: in that bundle. NotReady: its bundle is not there yet.
VResourceLoader::Source VResourceLoader::CheckAsset(const std::string& assetName) {
    using enum VLoadResourceStatus;
    if (assetName.empty()) return {};
    const VResourceRecord &installed = VResourceManagerEx::ResourceRecord(),
                          &update = VResourceManagerEx::UpdateResourceRecord();
    // The installed record has the first word. The update record is asked only about assets that
    // the installed one does not know.
    if (auto asset = installed.GetAssetInfo(assetName)) {
        const VAssetBundle bundle = installed.GetABInfo(*asset->AssetBundleName);
        if (!bundle) return {};
        // Both conditions must hold. With an installed version of 5 and an OTAVersion of 4, the
        // asset comes from its bundle, whatever ShouldUseResource says.
        const bool isOfTheApp = installed.Version <= VOTAConfig::OTAVersion &&
                                VAssetBundleDesc::ShouldUseResource(asset->AssetBundleName->Name);
        if (isOfTheApp) return {InResource};
        const bool isFolder = assetName.ends_with('/');  // a bundle only hands out single assets
        return isFolder ? Source() : Source{Ok, bundle};
    }
    if (auto asset = update.GetAssetInfo(assetName)) {
        // An asset that only the update record knows can be had now only if its bundle also lies
        // in the app as separate files.
        const bool isOfTheApp = update.GetABInfo(*asset->AssetBundleName) &&
                                VAssetBundleDesc::IsBundleInResourcesAsSperateFiles(asset->AssetBundleName->Name);
        return isOfTheApp ? Source{InResource} : Source();
    }
    // A name that neither record knows is taken to be one of the app's own files. Whether such a
    // file exists shows only when the asset is fetched.
    return {InResource};
}

bool VResourceLoader::IsAtHand(const std::string& assetName) const {
    const Source source = CheckAsset(assetName);
    if (source.status == VLoadResourceStatus::NotReady) {
        Log::Warning("Can not load asset '{0}'.", assetName);
        return false;
    }
    // No bundle means the app's own files, and the answer is yes without looking for the file
    // itself.
    if (!source.bundle) return true;
    const VAssetBundleName& name = source.bundle->AssetBundleName;
    // A bundle that is not loaded still counts if its files are in the app separately.
    return GetResourceObject(name) || VAssetBundleDesc::IsBundleInResourcesAsSperateFiles(name.Name);
}

// ---- loading ----
// Tools and tests may have no component that steps the agents.
template <class Agent, class T> static void runAlone(LoadedBundles& loaded, Shared<T> task) {
    // The task is shared and lives on by itself, but the pool is held by reference and must still
    // exist in the next frame.
    RoutineExtensions::ExecuteNextFrame(loose([&loaded, task] {
        Agent agent(loaded);
        // Start may already finish the task, and then the loop body never runs. Otherwise Update
        // repeats without a pause, so the whole load happens within this one frame.
        for (agent.Start(task); !task->Done;) agent.Update(0, 0);
    }));
}

void VResourceLoader::LoadAsset(const std::string& assetName, VLoadAssetTask::Fetch fetch,
                                VLoadAssetCallbacks callbacks, int priority) {
    const Source source = CheckAsset(assetName);
    // This failure is reported before LoadAsset returns, so a caller must be ready for its
    // callback during the call.
    if (source.status == VLoadResourceStatus::NotReady)
        return callbacks.m_LoadAssetFailureCallback(source.status, Format("Can not load asset '{0}'.", assetName));
    auto task =
        Shared<VLoadAssetTask>::Make(assetName, std::move(fetch), source.bundle, std::move(callbacks), priority);
    if (m_TaskPool.TotalAgentCount() == 0) return runAlone<VLoadResourceAgent>(m_AssetBundlePool, task);
    m_TaskPool.AddTask(task);
}

void VResourceLoader::LoadBundle(const VAssetBundleName& name, VLoadAssetCallbacks callbacks, int priority) {
    const VAssetBundle bundle = VResourceManagerEx::ResourceRecord().GetABInfo(name);
    // Only the installed record counts here. As with assets, the failure callback runs before the
    // method returns.
    if (!bundle)
        return callbacks.m_LoadAssetFailureCallback(VLoadResourceStatus::NotReady,
                                                    Format("Can not load bundle '{0}'.", name.Name));
    auto task = Shared<VLoadBundleTask>::Make(bundle, std::move(callbacks), priority);
    if (m_TaskBundlePool.TotalAgentCount() == 0) return runAlone<VLoadBundleAgent>(m_AssetBundlePool, task);
    m_TaskBundlePool.AddTask(task);
}

void VResourceLoader::UnloadAsset(const VAssetBundleName& name, bool unloadAllLoadedObjects) {
    // The entry leaves the pool before its release, so nobody finds a half released bundle there.
    // The extracted node keeps the object alive until the end of this method.
    auto loaded = m_AssetBundlePool.extract(name);
    // For a bundle that is not loaded nothing happens, and an info that waits under its name goes
    // on waiting.
    if (!loaded) return;
    Log::Info("VResourceManager UnloadAsset bundleName:{0}", name.FullName());
    loaded.mapped()->Release(unloadAllLoadedObjects);
    // The waiting info is installed only now that the old bundle is out of the pool and its files
    // are uncovered. Extracting it also makes sure that it is installed here only once.
    if (auto newer = m_UnReplaceBundleInfos.extract(name)) {
        Log::Info("VResourceManager ProcessUnReplaceBundleInfo bundleName: {0}", name.FullName());
        Install(VResourceManagerEx::ResourceRecord(), *newer.mapped());
    }
}

// ---- what waits to be replaced ----
void VResourceLoader::AddUnRePlaceBundleInfo(const VAssetBundle& info) {
    // The first info for a name stays: try_emplace leaves an existing entry as it is, so a second
    // one is neither kept nor logged. An empty info is ignored.
    if (info && m_UnReplaceBundleInfos.try_emplace(info->AssetBundleName, info).second)
        Log::Info("VResourceManager AddUnRePlaceBundleInfo bundleName: {0}", info->AssetBundleName.FullName());
}

void VResourceLoader::ProcessUnReplaceBundleInfoForRecord(VResourceRecord& record) const {
    // The infos are written into the given record but stay in the waiting list, so UnloadAsset can
    // still install them later.
    for (auto& [name, info] : m_UnReplaceBundleInfos) {
        Log::Info("VResourceManager ProcessUnReplaceBundleInfoForRecord bundleName: {0}", name.FullName());
        Install(record, *info);
    }
}

void VResourceLoader::Install(VResourceRecord& record, const VAssetBundleInfo& info) {
    // The version passed on is that of the installed record, even when the record being changed is
    // a different one.
    VResourceManagerEx::ProcessABInfoForRecord(record, info.AssetBundleName, info.Length, info.ResourceHash128,
                                               info.LoadType, info.StorageInReadOnly,
                                               static_cast<int>(VResourceManagerEx::ResourceRecord().Version));
}
