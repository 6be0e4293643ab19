// Fetches one bundle at a time.
#pragma once
#include "game/resources/download/VTransferAgent.h"
#include "game/resources/download/VUpdateTask.h"

class VUpdateAgent : public VTransferAgent<VUpdateTask, VUpdateAgentHelper> {
public:
    using VTransferAgent::VTransferAgent;
    Signal<const Shared<VUpdateTask>&, const std::string&> DownloadAgentChange;  // with the message of an error
    void Update(float, float) override {}  // its helper's request has a time limit of its own

private:
    void Begin() override;
    void OnUpdate(const Args& args) override;
    void OnComplete(const Args& args) override;
    void OnError(const Args& args) override;
    void Change(VTaskStatus status, const std::string& errorMessage = {});
};
