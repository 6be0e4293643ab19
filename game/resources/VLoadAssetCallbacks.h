// Who hears how a load goes. NOT THERE YET: why it failed, progress, and what was loaded.
#pragma once
#include "engine/core/Callback.h"

struct VLoadAssetCallbacks {
    Callback<> m_LoadAssetSuccessCallback;
    Callback<> m_LoadAssetFailureCallback = {};
};
