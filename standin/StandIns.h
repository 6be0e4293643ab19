// Puts in the phone and the server that a desktop lacks. The game knows nothing of them.
#pragma once
#include "engine/core/Ptr.h"

namespace standin {
class Device;
class Transport;

struct StandIns {
    Ptr<Device> device;
    Ptr<Transport> transport;  // none when the deployment names a real main server
};

// Needs the deployment's values. With the stand-in server a run can repeat itself: it has no threads then, and always
// the same device id.
StandIns PutIn(bool repeatsItself);
}  // namespace standin
