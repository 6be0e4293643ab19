// Fetches one file at a time. The answer stays in memory until all of it has come, and is then written beside the
// file's place and renamed. When something lies there already, only what follows it is asked for.
#pragma once
#include "game/resources/download/VDownloadTask.h"
#include "game/resources/download/VTransferAgent.h"

struct VDownloadEventArgs;

class VDownloadAgent : public VTransferAgent<VDownloadTask, VDownloadEngineWebRequestAgentHelper> {
public:
    using VTransferAgent::VTransferAgent;
    Signal<const VDownloadEventArgs&> DownloadAgentStart, DownloadAgentUpdate, DownloadAgentSuccess,
        DownloadAgentFailure;
    void Update(float elapseSeconds, float realElapseSeconds) override;

private:
    std::string PartialFile() const { return m_Task->DownloadPath + ".download"; }
    void Begin() override;
    void OnUpdate(const Args& args) override;
    void OnComplete(const Args& args) override;
    void OnError(const Args& args) override;
    std::string WriteFile(const WebRequest& request) const;
    void End(VTaskStatus status);

    float m_WaitTime = 0;  // since the last news
    int64_t m_StartLength = 0;
};
