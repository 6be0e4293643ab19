// Speaks with the game server. NOT THERE YET: it cannot be reached, unless a test plays it.
#pragma once
#include "game/network/SetAvatarReq.h"
#include "game/runtime/VComponentBase.h"
#include "game/shell/start/VersionUpdate.h"

class VGameNetwork : public VComponentBase {
public:
    static inline std::string uid;  // of the last login

    static void RequestVersionUpdate(const Callback<bool, VJson::VersionUpdateContent>& callback) {
        callback(false, {});
    }

    // Both are JSON objects, as texts: building a tree of a whole save would take several frames.
    static void Save(const std::string& data, const std::string& versionMap, Callback<bool, std::string> callback) {
        whenSaving ? whenSaving({data, versionMap, callback}) : callback(false, "bad login state");
    }
    static void SendMessage(const Msg::SetAvatarReq&) { Log::Error("Wrong proto type! SetAvatarReq"); }

    struct SaveRequest {
        std::string data, versionMap;
        Callback<bool, std::string> answer;
    };
    static inline Function<void(SaveRequest)> whenSaving;  // for tests
};
