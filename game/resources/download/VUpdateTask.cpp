#include "game/resources/download/VUpdateTask.h"

void VUpdateTask::SetDownloadedBytes(int64_t bytes) {
    const double passed = Clock::time - _lastTime;
    if (_lastTime > 0 && passed > 0)
        _speed = static_cast<float>(static_cast<double>(bytes - _downloadedBytes) / passed);
    _downloadedBytes = bytes;
    _lastTime = Clock::time;
}
