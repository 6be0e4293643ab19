// A bundle to fetch, and its download while it runs.
#pragma once
#include <limits>

#include "engine/core/Clock.h"
#include "game/resources/loading/VTaskPool.h"
#include "game/resources/records/VAssetBundleInfo.h"

class VUpdateInfo {
public:
    static constexpr int DEFAULT_PRIORITY = std::numeric_limits<int>::max();

    explicit VUpdateInfo(VAssetBundleName name, int64_t length = 0, const Hash128& hash = {}, int retryCount = 0)
        : AssetBundleName(std::move(name)), Length(length), ResourceHash128(hash), RetryCount(retryCount) {}

    const VAssetBundleName AssetBundleName;
    const int64_t Length;
    const Hash128 ResourceHash128;
    std::string DownloadUri;
    int RetryCount;                   // how often it has failed
    std::optional<double> RetryTime;  // when it last failed, in real time; none: it may start at once

    int Priority() const { return m_Priority; }  // the smaller, the earlier
    void SetPriority(int priority) {             // it may also start at once
        m_Priority = priority;
        RetryTime = {};
    }

private:
    int m_Priority = DEFAULT_PRIORITY;
};

class VUpdateTask : public ITask<VUpdateTask> {
public:
    explicit VUpdateTask(Shared<VUpdateInfo> info) : UserData(std::move(info)) {}

    const Shared<VUpdateInfo> UserData;
    VTaskStatus Status = VTaskStatus::Todo;
    float Progress = 0;  // 0 to 1
    double StartTime = Clock::realTime;

    int64_t DownloadedBytes() const { return _downloadedBytes; }
    void SetDownloadedBytes(int64_t bytes);
    float DownloadSpeed() const { return _speed; }  // bytes a second
    float ElapseSeconds() const { return static_cast<float>(Clock::realTime - StartTime); }

private:
    int64_t _downloadedBytes = 0;
    double _lastTime = -1;
    float _speed = 0;
};
