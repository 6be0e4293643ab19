#include "standin/StandIns.h"

#include "engine/io/Files.h"
#include "engine/scene/Application.h"
#include "game/runtime/VGameConfig.h"
#include "standin/device/Device.h"
#include "standin/server/Transport.h"

namespace standin {
// The testers' panel says that the phone gives the game no network, or gives it again: here it is so.
static void followNetworkAccess(const Ptr<Transport>& transport) {
    using enum SDKManagerEvents::VelNetworkAccessibleState;
    VEventManager::Instance()->Listen<SDKManagerEvents::ChangeNetworkAccessibleState>([transport](auto& e) {
        Application::hasNetwork = e.state != VYNetworkRestricted;
        transport->isDown = !Application::hasNetwork;
    });
}

StandIns PutIn(bool repeatsItself) {
    bool hasRealServer = !Transport::IsPlaceholder(VGameConfig::MainServer());
    auto* device = new Device;
    NativeLayer::Use(Own<NativeLayer>(device));
    // A player's test group is drawn from the device's id, so a run that repeats itself always has the same one. On a
    // real server it would be a credential that everybody knows.
    if (repeatsItself && !hasRealServer) device->idWhenNoneIsStored = "device";
    device->Id();  // when it cannot be read or stored, the start ends here
    if (hasRealServer) return {device, nullptr};

    auto* transport = new Transport(Files::DataFolder() + "/standin");
    WebTransport::Use(Own<WebTransport>(transport));
    device->purchaseServer = &transport->server;
    transport->answersOnAThread = !repeatsItself;
    followNetworkAccess(transport);
    return {device, transport};
}
}  // namespace standin
