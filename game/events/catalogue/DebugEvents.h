#pragma once
#include "game/events/VGameEvent.h"

namespace DebugEvents {
NAMED_ENUM(UIINFO_MODE, pushDlg, popDlg)

EVENT(DebugUIInfo) {
    UIINFO_MODE uiInfoMode{};
    std::string name;
    CREATE(uiInfoMode, name);
};
EVENT(LogExceptionInfo) {
    std::string m, s;  // the message, and where it was thrown
    CREATE(m, s);
};
}  // namespace DebugEvents

namespace GameEvents {
// Nobody sends this: it is for a server that answers a tester's command.
EVENT(DebugAdminResponce) {
    std::string cmd, resp;
    CREATE(cmd, resp);
};
EVENT(DebugNormalTimeUpdated){};
// A line in the debug dialog's table.
EVENT(DebugSetValue) {
    std::string key, value;
    CREATE(key, value);
};
EVENT(ToggleAutoRun) {
    int autoRunType{};
    CREATE(autoRunType);
};
}  // namespace GameEvents
