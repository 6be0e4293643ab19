// Fetches single files, three at a time. A file takes the place of an older one only when all of it is there.
//
//   manager.DownloadSuccess += own([this](const VDownloadEventArgs& e) { if (e.Task->UserData == this) ... });
//   manager.AddDownload(path, address, this);
#pragma once
#include "game/resources/download/VDownloadCounter.h"
#include "game/resources/download/VDownloadTask.h"
#include "game/runtime/Singleton.h"

class VDownloadEngineWebRequestAgentHelper;

struct VDownloadEventArgs {
    Shared<VDownloadTask> Task;
    int64_t CurrentLength = 0;   // with what an earlier run left
    int64_t ReceivedLength = 0;  // at the end: what came in this one
    float DownloadProgress = 0;  // 0 to 1
    std::string ErrorMessage{};
};

class VDownloadManager : public SingletonNew<VDownloadManager> {
public:
    Signal<const VDownloadEventArgs&> DownloadStart, DownloadUpdate, DownloadSuccess, DownloadFailure;

    float Timeout = 30;            // of new downloads, in seconds
    int InternetReachability = 0;  // 0: there is no network, and everything waits
    float CurrentSpeed() const { return m_DownloadCounter.CurrentSpeed(); }  // bytes a second

    void AddDownloadAgentHelper(const Ref<VDownloadEngineWebRequestAgentHelper>& helper);
    // The task's serial id. Of those that wait, the one with the highest priority is next.
    int AddDownload(const std::string& downloadPath, const std::string& downloadUri, const void* userData = nullptr,
                    int priority = 0);
    bool RemoveDownload(int serialId) { return bool(m_TaskPool.RemoveTask(serialId)); }
    void RemoveAllDownload() { m_TaskPool.RemoveAllTasks(); }

    void Update(float elapseSeconds, float realElapseSeconds);
    void Shutdown();

private:
    VTaskPool<VDownloadTask> m_TaskPool;
    VDownloadCounter m_DownloadCounter{1, 30};
};
