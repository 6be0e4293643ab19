#include "standin/StandIns.h"

#include "engine/io/Files.h"
#include "game/runtime/VGameConfig.h"
#include "standin/device/Device.h"
#include "standin/server/Transport.h"

namespace standin {
StandIns PutIn(bool repeatsItself) {
    bool hasRealServer = !Transport::IsPlaceholder(VGameConfig::MainServer());
    auto* device = new Device;
    NativeLayer::Use(Own<NativeLayer>(device));
    // The test group is drawn from it. On a real server it would be a credential that everybody knows.
    if (repeatsItself && !hasRealServer) device->idWhenNoneIsStored = "device";
    device->Id();  // when it cannot be read, the start ends here
    if (hasRealServer) return {device, nullptr};

    auto* transport = new Transport(Files::DataFolder() + "/standin");
    WebTransport::Use(Own<WebTransport>(transport));
    device->purchaseServer = &transport->server;
    transport->answersOnAThread = !repeatsItself;
    return {device, transport};
}
}  // namespace standin
