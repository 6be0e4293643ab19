/*
 * Starts a native attribution service by its class name, passes events to it and keeps the
 * advertising id that comes back through a listener.
 */
#include "game/platform/analytics/VAttribution.h"

#include "game/platform/native/NativeLayer.h"

static constexpr NativeClass attributionService{VAttribution::NativeName};

// Until this answer arrives GetAdvertisingId returns an empty string, so an early reader must cope
// with that.
void VAttribution::AdvertisingIdListener(const NativeCall& answer) {
    _advertisingId = answer[0].Text();
    Log::Info("attribution gps_adid:{0}", _advertisingId);
}

void VAttribution::Start(const std::string& appToken) {
    constexpr const char *environment = "production", *logLevel = "debug";
    attributionService.Call("start", appToken, environment, logLevel);
    attributionService.Call("requestAdvertisingId",
                            NativeListener::Make("com.velsdk.tracking.AdvertisingIdListener", AdvertisingIdListener));
}

void VAttribution::TrackEvent(const std::string& eventToken) { attributionService.Call("trackEvent", eventToken); }

std::string VAttribution::GetDeviceId() { return attributionService.Call("getDeviceId").Text(); }
