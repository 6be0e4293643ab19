// The download of a bundle. NOT THERE YET: all but what others read of it.
#pragma once
#include "engine/core/NamedEnum.h"
#include "engine/core/Pointers.h"

NAMED_ENUM(VTaskStatus, Todo = -1, Start, Doing, Done, Error)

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
