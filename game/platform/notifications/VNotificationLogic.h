// Tells the player about the game while it is closed. NOT THERE YET.
#pragma once
#include "game/runtime/VLogicBase.h"

class VNotificationLogic : public VLogicBase {
public:
    static constexpr const char* KEY_REQUEST_NOTIFICATION_AUTHORIZATION = "request_notification_authorization";
    void HandleApplicationPause(bool /*paused*/) {}
};
