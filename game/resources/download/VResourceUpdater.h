// Fetches new and changed bundles, three at a time, in the order of their priorities. One that fails is tried again
// after a while, and after many failures the content comes from the next server. Until UpdateResources allows the whole
// queue, only what StartUpdateAssetBundle picked is fetched.
#pragma once
#include <map>

#include "game/resources/VResourceStatus.h"
#include "game/resources/download/VUpdateTask.h"

class VUpdateAgentHelper;

class VResourceUpdater {
public:
    using Info = Shared<VUpdateInfo>;
    using InfosByName = std::map<VAssetBundleName, Info>;
    static constexpr int SWITCH_OTA_SERVER_THREDHOLD = 30;  // failures of any bundles, until the next server is asked
    static constexpr int SWITCH_OTA_SERVER_FOR_ONE = 3;     // failures of the same bundle: all others may wait for it
    static int TriesAtAllServers();                         // so often one bundle fails until each server was asked

    Signal<Shared<VUpdateTask>, std::string> ResourceUpdateChange;  // with the message of an error
    Signal<> ResourceUpdateAllComplete;                             // once
    bool IsMemoryEnough = true;                                     // else nothing new is begun

    // ---- in this order ----
    void AddUpdaterAgentHelper(const Ref<VUpdateAgentHelper>& helper);
    void AddResourceUpdate(const VAssetBundleName& name, int64_t length, const Hash128& hash, int retryCount = 0);
    void CheckResourceComplete(bool isReset);  // all are added; isReset: a new comparison begins with none
    void UpdateResources();                    // allows the whole queue
    void Update(float elapseSeconds, float realElapseSeconds);
    void Shutdown();

    // ---- what comes when ----
    void SetUpdateInfoPriority(const VAssetBundleName& name, int priority);  // counts from the next sort on
    void UpdateInfoSort();
    // Before UpdateResources. -1: it does not wait, 0: not now, 1: it is the next.
    int StartUpdateAssetBundle(const VAssetBundleName& name);
    void ChangeUpdateToWaitList(const VAssetBundleName& name);  // for later
    void ChangeWaitToUpdateList(const VAssetBundleName& name);
    void RemoveUpdateInfo(const VAssetBundleName& name);  // the content is complete without it
    void UpdateInfoUri();                                 // after the content's address has changed
    void ChangeUpdateInfoUri(const VAssetBundleName& name);

    // ---- questions ----
    Shared<VUpdateTask> CheckUpdateInfoStatus(const VAssetBundleName& name, VResourceStatus& status) const;
    const List<Info>& UpdateWaitingInfo() const { return m_UpdateWaitingInfo.All(); }
    const InfosByName& WaitUpdateInfo() const { return m_WaitUpdateInfo; }
    const InfosByName& RemoveUpdateDataInfos() const { return m_RemoveUpdateInfo; }
    List<Shared<VUpdateTask>> GetDownloadingTasks() const { return m_TaskPool.GetWorkIngTaskList(); }
    int64_t GetTotalUpdateSize() const;                   // of what waits
    int64_t GetDownloadingAssetSize() const;              // what is still to come of the downloads that run
    int64_t GetPrepareUpdateAssetSize(Info& info) const;  // of the next one; 0 when there is none
    int TotalRetryCount() const { return m_TotalRetryCount; }
    std::string DumpInfo() const;

private:
    // Bundles in the order in which they are fetched. One that is added again replaces the older entry.
    class Queue {
    public:
        const List<Info>& All() const { return _infos; }
        Info Find(const VAssetBundleName& name) const;
        void Add(const Info& info);
        void Remove(const Info& info);
        Info Take(const VAssetBundleName& name);  // none when it is not there
        void Sort();
        void Clear();

    private:
        List<Info> _infos;
        InfosByName _byName;  // the logic asks for thousands of names in a row
    };
    void BeginNext(Queue& source);
    void OnDownloadChange(const Shared<VUpdateTask>& task, const std::string& errorMessage);
    void Register(const VUpdateInfo& info);
    void TryAgainLater(const Info& info);

    Queue m_UpdateWaitingInfo;
    Queue m_StartUpdateInfo;  // picked before the whole queue is allowed
    InfosByName m_WaitUpdateInfo, m_RemoveUpdateInfo;
    VTaskPool<VUpdateTask> m_TaskPool;
    bool m_CheckResourcesComplete = false, m_UpdateAllowed = false, m_UpdateComplete = false;
    int m_UpdatingCount = 0, m_TotalRetryCount = 0;
    std::map<VAssetBundleName, int> m_FailuresHere;  // at the present server
};
