#pragma once
#include "game/events/VGameEvent.h"
#include "game/network/NetworkTypes.h"

namespace GameEvents {
// Can the server be reached? Tells the player when not.
EVENT(CheckNetworkAccessibleState) {
    Callback<bool> result;
    CREATE(result);
    UNHEARD(result(true));
};
// Can the server be reached? Tells nobody.
EVENT(GetNetworkAccessibleState) {
    Callback<bool> result;
    CREATE(result);
    UNHEARD(result(false));
};
EVENT(NetworkGetAndClearReconnectEnv) {
    Callback<VReconnectEnv> callback;
    CREATE(callback);
    UNHEARD(callback({}));
};
EVENT(NetworkSensitive) {
    bool isStable{};
    CREATE(isStable);
};
EVENT(NetworkSetEnv) {
    VNetworkEnv env{};
    CREATE(env);
};
EVENT(StopNetworkAccessibity){};
}  // namespace GameEvents
