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

// Needs the deployment's values. A run that is to repeat itself has no threads, and draws no device id.
StandIns PutIn(bool repeatsItself);
}  // namespace standin
