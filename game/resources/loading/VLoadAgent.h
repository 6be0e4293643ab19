// Agents run the tasks of the loader. Of the agents of one kind only one reads a bundle, and the others wait for it.
#pragma once
#include <map>
#include <set>

#include "game/resources/loading/VAssetBundleObject.h"
#include "game/resources/loading/VLoadResourceAgentHelper.h"
#include "game/resources/loading/VLoadTask.h"

// The bundles that are loaded.
using LoadedBundles = std::map<VAssetBundleName, Own<VAssetBundleObject>>;

// Takes one task at a time through the loading of its bundle. Start finishes at once if no bundle
// is needed or it is already loaded; otherwise Update is called until the task is done, and either
// polls the agent's own reading or waits for another agent's. The pool of loaded bundles is passed
// in by reference, so agents of both kinds can share it.
template <class T> class VLoadAgentBase : public ITaskAgent<T> {
public:
    explicit VLoadAgentBase(LoadedBundles& pool) : m_ResourcePool(pool) {}
    Shared<T> Task() const override { return m_Task; }
    void Start(Shared<T> task) override {
        if (!task) throw Error("Task is invalid.");
        m_Task = std::move(task);
        if (m_Task->m_AssetBundleInfo)
            TryLoadResource();
        else
            OnResourceObjectReady();
    }
    void Update(float /*elapseSeconds*/, float /*realElapseSeconds*/) override {
        // Both branches may need the bundle's name, so Update is meant for a task that has a
        // bundle and is not done.
        if (m_LoadingResource)
            Poll();
        else if (!s_LoadingResourceNames.contains(Name()))
            OnAwaitedResource();
    }
    void Reset() override {
        // This has to come before m_Task is emptied, because StopReading takes the bundle's name
        // from the task.
        StopReading();
        m_Helper.Reset();
        m_Task = nullptr;
    }
    void Shutdown() override { Reset(); }

protected:
    virtual void OnResourceObjectReady() = 0;  // the bundle is loaded
    virtual void OnResourceOpening() {}        // in each frame while its bundle is being read

    void Succeed() {
        // Done is set before the callback, so code that runs in the callback already finds the
        // task finished.
        m_Task->Done = true;
        m_Task->m_LoadAssetCallbacks.m_LoadAssetSuccessCallback();
    }
    void OnError(VLoadResourceStatus status, const std::string& message) {
        // Giving the name free first lets agents that wait for the same bundle go on, instead of
        // waiting for a reading that has ended.
        StopReading();
        m_Task->Done = true;
        m_Task->m_LoadAssetCallbacks.m_LoadAssetFailureCallback(status, message);
    }
    Shared<T> m_Task;

private:
    const VAssetBundleName& Name() const { return m_Task->m_AssetBundleInfo->AssetBundleName; }

    void TryLoadResource() {
        if (s_LoadingResourceNames.contains(Name())) return;  // Update waits for the agent that reads it
        if (m_ResourcePool.contains(Name())) return OnResourceObjectReady();
        m_LoadingResource = true;
        s_LoadingResourceNames.insert(Name());
        m_Helper.Open(*m_Task->m_AssetBundleInfo);
    }
    void Poll() {
        if (!m_Helper.IsDone()) return OnResourceOpening();
        auto [bundle, errorMessage] = m_Helper.Take();
        // The agents that waited for this reading then find no bundle in the pool and report a
        // DependencyError of their own.
        if (!bundle) return OnError(VLoadResourceStatus::NotExist, errorMessage);
        // The bundle that is already there stays, and the one just opened is dropped. Replacing it
        // would destroy the old object and with it uncover its files.
        if (!m_ResourcePool.contains(Name()))  // an agent of the other kind may have been faster
            m_ResourcePool[Name()] = Own<VAssetBundleObject>::Make(Name().Name, bundle);
        // The name is given free only after the bundle is in the pool, since a waiting agent takes
        // a free name without a loaded bundle for a failure.
        StopReading();
        OnResourceObjectReady();
    }
    void OnAwaitedResource() {
        if (m_ResourcePool.contains(Name())) return OnResourceObjectReady();
        OnError(VLoadResourceStatus::DependencyError, Format("Can not find resource object named '{0}'.", Name().Name));
    }
    void StopReading() {
        // Only the agent that reads the bundle erases its name. Resetting one that merely waits
        // leaves the other's entry alone.
        if (std::exchange(m_LoadingResource, false)) s_LoadingResourceNames.erase(Name());
    }

    // A static member of a template exists once for each T, so bundle agents and asset agents do
    // not see each other's names, and both may read the same bundle at once.
    static inline std::set<VAssetBundleName> s_LoadingResourceNames;
    LoadedBundles& m_ResourcePool;
    VLoadResourceAgentHelper m_Helper;
    bool m_LoadingResource = false;
};

class VLoadBundleAgent : public VLoadAgentBase<VLoadBundleTask> {
public:
    using VLoadAgentBase::VLoadAgentBase;

private:
    void OnResourceObjectReady() override { Succeed(); }
    void OnResourceOpening() override { m_Task->m_LoadAssetCallbacks.m_LoadAssetUpdateCallback(0); }
};

class VLoadResourceAgent : public VLoadAgentBase<VLoadAssetTask> {
public:
    using VLoadAgentBase::VLoadAgentBase;

private:
    void OnResourceObjectReady() override;
};
