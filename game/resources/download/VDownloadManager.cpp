#include "game/resources/download/VDownloadManager.h"

#include "game/resources/download/VDownloadAgent.h"

void VDownloadManager::AddDownloadAgentHelper(const Ref<VDownloadEngineWebRequestAgentHelper>& helper) {
    auto agent = Own<VDownloadAgent>::Make(helper);
    agent->DownloadAgentStart.Add(helper, [this](const auto& args) { DownloadStart(args); });
    agent->DownloadAgentUpdate.Add(helper, [this](const auto& args) { DownloadUpdate(args); });
    agent->DownloadAgentFailure.Add(helper, [this](const auto& args) { DownloadFailure(args); });
    agent->DownloadAgentSuccess.Add(helper, [this](const auto& args) {
        m_DownloadCounter.RecordDownloadedLength(args.ReceivedLength);
        DownloadSuccess(args);
    });
    m_TaskPool.AddAgent(Own<ITaskAgent<VDownloadTask>>(agent.release()));
}

int VDownloadManager::AddDownload(const std::string& downloadPath, const std::string& downloadUri, const void* userData,
                                  int priority) {
    if (downloadPath.empty()) throw Error("Download path is invalid.");
    if (downloadUri.empty()) throw Error("Download uri is invalid.");
    if (m_TaskPool.TotalAgentCount() == 0) throw Error("You must add download agent first.");
    auto task = Shared<VDownloadTask>::Make();
    task->DownloadPath = downloadPath;
    task->DownloadUri = downloadUri;
    task->UserData = userData;
    task->Priority = priority;
    task->Timeout = Timeout;
    m_TaskPool.AddTask(task);
    return task->SerialId;
}

void VDownloadManager::Update(float elapseSeconds, float realElapseSeconds) {
    if (InternetReachability == 0) return;
    m_TaskPool.Update(elapseSeconds, realElapseSeconds);
    m_DownloadCounter.Update(realElapseSeconds);
}

void VDownloadManager::Shutdown() {
    m_TaskPool.Shutdown();
    m_DownloadCounter.Reset();
}
