// Turns answers of the native layer into events. The layer may also call its entries by name.
#pragma once
#include "game/runtime/Singleton.h"

// CALLED, for a method without a text.
#define ENTRY(name)                                                                   \
    ENGINE_MARK{#name, this, &::engine::run<ENGINE_SELF, &ENGINE_SELF::name>, false}; \
    void name()

class VSDKManager : public Singleton<VSDKManager> {
public:
    static constexpr const char* Authorized = "authorized";
    bool SysNotificationSwitch = false;  // the last answer allowed notifications
    void SetGdprCallbacks(Callback<> onGdprAgree, Callback<> onGdprCancel, Callback<> onGdprOpenUrl);

    CALLED(VelSDK_RequestIosNotificationAuthorization, param);
    CALLED(VelSDK_GetNotificationSettings, param);
    CALLED(VelSDK_NativeShareDone, param);
    ENTRY(VelSDK_SucceedInSavingImageToGallery);
    ENTRY(VelSDK_FailedToSaveImageToGallery);
    ENTRY(VelSDK_SucceedInSavingVideoToGallery);
    ENTRY(VelSDK_FailedToSaveVideoToGallery);
    ENTRY(VelSDK_SucceedInGrantingPermissionToGallery);
    ENTRY(VelSDK_FailedToGrantPermissionToGallery);
    CALLED(VelSDK_FailedToShareFbm, errorMessage);
    ENTRY(VelSDK_SucceedInSharingFbm);
    ENTRY(VelSDK_CancelShareFbm);
    ENTRY(VelSDK_GdprAgree);
    ENTRY(VelSDK_GdprCancel);
    ENTRY(VelSDK_OpenGdprUrl);
    CALLED(VelSdk_ChangeNetworkAccessibleState, state);
    ENTRY(VelSdk_UpdateBackScheme);

private:
    Callback<> m_onGdprAgree, m_onGdprCancel, m_onGdprOpenUrl;
};
#undef ENTRY
