// The service that knows which advert brought the player. Both of its ids may be empty.
#pragma once
#include <string>

class VAttribution {
public:
    static constexpr const char* NativeName = "com.velsdk.tracking.Attribution";

    static void Start(const std::string& appToken);  // and asks for the advertising id
    static void TrackEvent(const std::string& eventToken);

    static inline std::string advertisingId;  // once the device has told it
    static std::string GetAdvertisingId() { return advertisingId; }
    static std::string GetDeviceId();  // the service's own
};
