// Who hears how the load of a bundle, or of an asset in one, goes.
#pragma once
#include "engine/core/Callback.h"
#include "engine/core/NamedEnum.h"

// Why a load has failed. InResource is no failure: the asset is in no bundle, but in the app's own files.
NAMED_ENUM(VLoadResourceStatus, Ok, NotReady, NotExist, DependencyError, TypeError, ChildAssetError, SceneAssetError,
           InResource)

struct VLoadAssetCallbacks {
    Callback<> m_LoadAssetSuccessCallback;
    Callback<VLoadResourceStatus, std::string> m_LoadAssetFailureCallback = {};  // with a message
    // How far it is: 0 while a bundle is opened, 1 after an asset of the app has come.
    Callback<float> m_LoadAssetUpdateCallback = {};
};
