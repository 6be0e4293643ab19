// Drives the downloads, and writes down how they go.
#pragma once
#include "game/resources/download/VDownloadManager.h"
#include "game/runtime/VComponentBase.h"

class VDownloadComponent : public VComponentBase {
private:
    static constexpr int m_DownloadAgentHelperCount = 3;

    void Wake() override;
    void Start() override;
    void Frame() override { VDownloadManager::Instance().Update(Clock::delta, Clock::realDelta); }
};
