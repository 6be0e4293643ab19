#include "game/resources/download/VDownloadAgent.h"

#include "engine/io/Files.h"
#include "engine/io/WebRequest.h"
#include "game/resources/download/VDownloadManager.h"

void VDownloadAgent::Begin() {
    m_Task->Status = VTaskStatus::Doing;
    m_WaitTime = 0;
    m_StartLength = std::max<int64_t>(0, Files::Size(PartialFile()));
    DownloadAgentStart({.Task = m_Task, .CurrentLength = m_StartLength});
    m_Helper->Download(m_Task->DownloadUri, m_StartLength);
}

void VDownloadAgent::Update(float, float realElapseSeconds) {
    if (m_Task->Status != VTaskStatus::Doing) return;
    m_WaitTime += realElapseSeconds;
    if (m_WaitTime >= m_Task->Timeout) OnError({.ErrorMessage = "Timeout"});
}

void VDownloadAgent::OnUpdate(const Args& args) {
    m_WaitTime = 0;
    DownloadAgentUpdate({.Task = m_Task,
                         .CurrentLength = m_StartLength + args.DownloadedBytes,
                         .DownloadProgress = args.DownloadProgress});
}

// The server may send all of it although only the rest was asked for. Returns why it failed.
std::string VDownloadAgent::WriteFile(const WebRequest& request) const {
    constexpr int partialContent = 206;
    std::string content = request.status == partialContent ? Files::Read(PartialFile()).value_or("") : "";
    if (!Files::Write(PartialFile(), content + request.answer)) return "Cannot write " + PartialFile();
    if (!Files::Rename(PartialFile(), m_Task->DownloadPath)) return "Cannot write " + m_Task->DownloadPath;
    return {};
}

void VDownloadAgent::OnComplete(const Args& args) {
    if (const std::string failure = WriteFile(*args.DownloadRequest); !failure.empty())
        return OnError({.ErrorMessage = failure});
    End(VTaskStatus::Done);
    DownloadAgentSuccess({.Task = m_Task,
                          .CurrentLength = Files::Size(m_Task->DownloadPath),
                          .ReceivedLength = args.DownloadedBytes,
                          .DownloadProgress = args.DownloadProgress});
}

void VDownloadAgent::OnError(const Args& args) {
    constexpr int rangeNotSatisfiable = 416;
    if (args.DownloadRequest && args.DownloadRequest->status == rangeNotSatisfiable) Files::Delete(PartialFile());
    m_Helper->Reset();
    End(VTaskStatus::Error);
    DownloadAgentFailure({.Task = m_Task, .ErrorMessage = args.ErrorMessage});
}

void VDownloadAgent::End(VTaskStatus status) {
    m_Task->Status = status;
    m_Task->Done = true;
}
