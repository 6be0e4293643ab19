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
// Can the server be reached? Nobody asks so yet: CheckNetworkAccessibleState also tells the player.
EVENT(GetNetworkAccessibleState) {
    Callback<bool> result;
    CREATE(result);
    UNHEARD(result(true));
};
// Nobody asks this: who is connected again stays where he is.
EVENT(NetworkGetAndClearReconnectEnv) {
    Callback<VReconnectEnv> callback;
    CREATE(callback);
    UNHEARD(callback({}));
};
EVENT(NetworkSensitive) {
    bool isStable{};
    CREATE(isStable);
};
// Nobody sends this: a lost connection means the same everywhere yet.
EVENT(NetworkSetEnv) {
    VNetworkEnv env{};
    CREATE(env);
};
EVENT(StopNetworkAccessibity){};
}  // namespace GameEvents
