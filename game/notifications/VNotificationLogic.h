// Tells the player about the game while it is closed, and knows whether it may. Android always allows it, so the
// dialogs that ask are for other platforms.
#pragma once
#include "game/playerdata/AnotherPlayer.h"
#include "game/runtime/VLogicBase.h"

class VMainNotificationDialog;

class VNotificationLogic : public VLogicBase {
public:
    // Preferences.
    static constexpr const char* KEY_NOTIFICATION_PERMISSION_STATE = "notification_permission_state";
    static constexpr const char* KEY_REQUEST_NOTIFICATION_AUTHORIZATION = "request_notification_authorization";
    static constexpr const char* KEY_USER_CLOSE_AUTHORIZATION = "user_close_authorization";
    static constexpr const char* KEY_NOTIFICATION_REQUEST_CLOSE_COUNT = "notification_request_close_count";
    static constexpr const char* KEY_NOTIFICATION_TYPE_LAST_SHOW_TIME = "notification_type_last_show_time_{0}";

    void HandleApplicationPause(bool paused);
    static std::string GetRequestNotificationGroupName(RequestNotificationType type);  // a group shares its cooldown

    // For the debug dialog.
    static void ClearNotificationAuthData();
    void PrintNotificationAuthData();

private:
    using Offer = Ref<VMainNotificationDialog>;  // none when nothing is offered

    void registerEvents() override;

    // ---- the permission ----
    ON(GameEvents::GetNotificationAuthorization, e) { OnGetNotificationAuthorization(e.callBack); }
    ON(GameEvents::HandleNotificationState, e);
    void OnGetNotificationAuthorization(Callback<bool> callBack);  // asks the system anew
    void OnAnswer(const std::string& state);
    void RefreshNotificationState();

    // ---- the offer ----
    ON(GameEvents::CheckShowNotificationDialog, e) { CheckShowNotificationDialog(e.requestType, e.dialogCallBack); }
    ON(GameEvents::CycleRewardReceiveCloseDialog, e);
    ON(GameEvents::ShowALLClearDialog) { _asksAfterLastLevel = true; }
    ON(GameEvents::BiNotificationAuth, e);
    void CheckShowNotificationDialog(RequestNotificationType type, Callback<Offer> dialogCallBack);
    static Offer CheckShowNotificationDialogNoDelay(bool isPermission, RequestNotificationType type);
    static Offer TryShowNotificationDialog(RequestNotificationType type);
    Offer OfferIfDue(bool& isDue, RequestNotificationType type);

    ON(GameEvents::DebugScheduleNotifications);

    List<Callback<bool>> _waitingForAnswer;
    bool _isGranted = false;  // the last answer
    // Dialogs that wait until the home has room for them.
    PerPlayer<bool> _asksAfterEightDays = false, _asksAfterLastLevel = false;
};
