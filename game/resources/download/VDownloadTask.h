// A file to fetch.
#pragma once
#include "engine/core/Clock.h"
#include "game/resources/loading/VTaskPool.h"

class VDownloadTask : public ITask<VDownloadTask> {
public:
    VTaskStatus Status = VTaskStatus::Todo;
    std::string DownloadPath;        // where it shall lie
    std::string DownloadUri;         // where it comes from
    float Timeout = 0;               // seconds without news after which it has failed
    const void* UserData = nullptr;  // by which its owner knows it
    double StartTime = Clock::realTime;

    float ElapseSeconds() const { return static_cast<float>(Clock::realTime - StartTime); }
};
