#pragma once
#include "game/events/VGameEvent.h"
#include "game/platform/PlatformTypes.h"

class VMainNotificationDialog;

namespace SDKManagerEvents {
NAMED_ENUM(VelNetworkAccessibleState, VYNetworkChecking, VYNetworkUnknown, VYNetworkAccessible, VYNetworkRestricted)
NAMED_ENUM(CBType, VelSDK_RequestIosNotificationAuthorization, VelSDK_GetNotificationSettings, VelSDK_NativeShareDone,
           VelSDK_MakeVideoDone, VelSDK_ReadImageDone, VelSDK_GMSIsAvailability)

EVENT(CancelShareFbm){};
EVENT(ChangeNetworkAccessibleState) {
    VelNetworkAccessibleState state{};
    CREATE(state);
};
EVENT(FailedToGrantPermissionToGallery){};
EVENT(FailedToShareFbm) {
    std::string errorMessage;
    CREATE(errorMessage);
};
// Answers of the device's native layer.
EVENT(SDKManagerCB) {
    CBType cbType{};
    std::string cbStr;
    CREATE(cbType, cbStr);
};
EVENT(SaveImageToGalleryDone) {
    bool successful{};
    CREATE(successful);
};
EVENT(SaveVideoToGalleryDone) {
    bool successful{};
    CREATE(successful);
};
EVENT(SucceedInGrantingPermissionToGallery){};
EVENT(SucceedInSharingFbm){};
EVENT(UpdateBackScheme){};
}  // namespace SDKManagerEvents

namespace VelSDK {
// Neither sent nor heard yet.
EVENT(FireBaseInitCompleteEvent) {
    bool InitSuccess{};
    CREATE(InitSuccess);
};
}  // namespace VelSDK

namespace GameEvents {
EVENT(BiNotificationAuth) {
    RequestNotificationType requestType{};
    std::string step;
    CREATE(requestType, step);
};
EVENT(CheckShowNotificationDialog) {
    RequestNotificationType requestType{};
    Callback<Ref<VMainNotificationDialog>> dialogCallBack;
    CREATE(requestType, dialogCallBack);
    UNHEARD(dialogCallBack(nullptr));
};
EVENT(DebugScheduleNotifications){};
// May the game notify?
EVENT(GetNotificationAuthorization) {
    Callback<bool> callBack;
    CREATE(callBack);
    UNHEARD(callBack(false));
};
EVENT(HandleNotificationState) {
    RequestNotificationType requestType{};
    CREATE(requestType);
};
// How far new players get.
EVENT(LogFunnelManually) {
    std::string log;
    CREATE(log);
};
}  // namespace GameEvents
