// Who hears how a load goes. NOT THERE YET: failures, progress, and what was loaded.
#pragma once
#include "engine/core/Callback.h"

struct VLoadAssetCallbacks {
    Callback<> m_LoadAssetSuccessCallback;
};
