// The download of a bundle. NOT THERE YET: all but what others read of it.
#pragma once
#include "game/resources/loading/VTaskPool.h"

class VUpdateInfo {
public:
    std::string AssetBundleName;
};

class VUpdateTask {
public:
    VTaskStatus Status = VTaskStatus::Todo;
    Shared<VUpdateInfo> UserData;
    float Progress = 0;
};
