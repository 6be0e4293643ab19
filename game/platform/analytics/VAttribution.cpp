#include "game/platform/analytics/VAttribution.h"

#include "game/platform/native/NativeLayer.h"

static constexpr NativeClass attributionService{VAttribution::NativeName};

static void onAdvertisingId(const NativeCall& answer) {
    VAttribution::advertisingId = answer[0].Text();
    Log::Info("attribution gps_adid:{0}", VAttribution::advertisingId);
}

void VAttribution::Start(const std::string& appToken) {
    attributionService.Call("start", appToken, "production", "debug");
    attributionService.Call("requestAdvertisingId",
                            NativeListener::Make("com.velsdk.tracking.AdvertisingIdListener", onAdvertisingId));
}

void VAttribution::TrackEvent(const std::string& eventToken) { attributionService.Call("trackEvent", eventToken); }

std::string VAttribution::GetDeviceId() { return attributionService.Call("getDeviceId").Text(); }
