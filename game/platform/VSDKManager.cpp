#include "game/platform/VSDKManager.h"

using namespace SDKManagerEvents;

// ---- notifications ----

void VSDKManager::VelSDK_RequestIosNotificationAuthorization(const std::string& param) {
    Log::Info("[IOS NOTIFY] request cb " + param);
    SysNotificationSwitch = param == Authorized;
    Send(SDKManagerCB::Create(CBType::VelSDK_RequestIosNotificationAuthorization, param));
}

void VSDKManager::VelSDK_GetNotificationSettings(const std::string& param) {
    Log::Info("[IOS NOTIFY] get cb " + param);
    SysNotificationSwitch = param == Authorized;
    Send(SDKManagerCB::Create(CBType::VelSDK_GetNotificationSettings, param));
}

// ---- the gallery ----

void VSDKManager::VelSDK_SucceedInSavingImageToGallery() {
    Log::Info("VelSDK_SucceedInSavingImageToGalleryDone");
    Send(SaveImageToGalleryDone::Create(true));
}

void VSDKManager::VelSDK_FailedToSaveImageToGallery() {
    Log::Info("VelSDK_FailedToSaveImageToGalleryDone");
    Send(SaveImageToGalleryDone::Create(false));
}

void VSDKManager::VelSDK_SucceedInSavingVideoToGallery() {
    Log::Info("VelSDK_SucceedInSavingVideoToGalleryDone");
    Send(SaveVideoToGalleryDone::Create(true));
}

void VSDKManager::VelSDK_FailedToSaveVideoToGallery() {
    Log::Info("VelSDK_FailedToSaveVideoToGalleryDone");
    Send(SaveVideoToGalleryDone::Create(false));
}

void VSDKManager::VelSDK_SucceedInGrantingPermissionToGallery() {
    Log::Info("VelSDK_SucceedInGrantingPermissionToGallery");
    Send<SucceedInGrantingPermissionToGallery>();
}

void VSDKManager::VelSDK_FailedToGrantPermissionToGallery() {
    Log::Info("VelSDK_FailedToGrantPermissionToGallery");
    Send<FailedToGrantPermissionToGallery>();
}

// ---- sharing ----

void VSDKManager::VelSDK_NativeShareDone(const std::string& param) {
    Log::Info("[NativeShare] get cb " + param);
    Send(SDKManagerCB::Create(CBType::VelSDK_NativeShareDone, param));
}

void VSDKManager::VelSDK_FailedToShareFbm(const std::string& errorMessage) {
    Log::Info("VelSDK_FailedToShareFbm(errorMessage: {0})", errorMessage);
    Send(FailedToShareFbm::Create(errorMessage));
}

void VSDKManager::VelSDK_SucceedInSharingFbm() {
    Log::Info("VelSDK_SucceedInSharingFbm");
    Send<SucceedInSharingFbm>();
}

void VSDKManager::VelSDK_CancelShareFbm() {
    Log::Info("VelSDK_CancelShareFbm");
    Send<CancelShareFbm>();
}

// ---- consent ----

void VSDKManager::SetGdprCallbacks(Callback<> onGdprAgree, Callback<> onGdprCancel, Callback<> onGdprOpenUrl) {
    m_onGdprAgree = std::move(onGdprAgree);
    m_onGdprCancel = std::move(onGdprCancel);
    m_onGdprOpenUrl = std::move(onGdprOpenUrl);
}

void VSDKManager::VelSDK_GdprAgree() {
    Log::Info("VelSDK_GdprAgree");
    m_onGdprAgree();
}

void VSDKManager::VelSDK_GdprCancel() {
    Log::Info("VelSDK_GdprCancel");
    m_onGdprCancel();
}

void VSDKManager::VelSDK_OpenGdprUrl() {
    Log::Info("VelSDK_OpenGdprUrl");
    m_onGdprOpenUrl();
}

// ---- what the layer tells unasked ----

void VSDKManager::VelSdk_ChangeNetworkAccessibleState(const std::string& state) {
    int number = 0;
    if (!TryParse(state, number)) return Log::Error("VelSdk_ChangeNetworkAccessibleState: {0} is no state", state);
    Send(ChangeNetworkAccessibleState::Create(static_cast<VelNetworkAccessibleState>(number)));
}

void VSDKManager::VelSdk_UpdateBackScheme() {
    Log::Info("VelSdk_UpdateBackScheme");
    Send<UpdateBackScheme>();
}
