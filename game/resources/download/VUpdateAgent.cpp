#include "game/resources/download/VUpdateAgent.h"

void VUpdateAgent::Begin() {
    m_Task->Progress = 0;
    Change(VTaskStatus::Start);
    const VUpdateInfo& info = *m_Task->UserData;
    m_Helper->Download(info.DownloadUri, info.ResourceHash128, info.AssetBundleName);
}

void VUpdateAgent::OnUpdate(const Args& args) {
    m_Task->Progress = args.DownloadProgress;
    m_Task->SetDownloadedBytes(args.DownloadedBytes);
    Change(VTaskStatus::Doing);
}

void VUpdateAgent::OnComplete(const Args& args) {
    m_Task->Progress = args.DownloadProgress;
    Change(VTaskStatus::Done);
}

void VUpdateAgent::OnError(const Args& args) {
    m_Helper->Reset();
    Change(VTaskStatus::Error, args.ErrorMessage);
}

void VUpdateAgent::Change(VTaskStatus status, const std::string& errorMessage) {
    const Shared<VUpdateTask> task = m_Task;  // a listener may drop it
    task->Status = status;
    DownloadAgentChange(task, errorMessage);
    task->Done = status == VTaskStatus::Done || status == VTaskStatus::Error;
}
