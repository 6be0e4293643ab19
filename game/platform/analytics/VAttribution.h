// The service that knows which advert brought the player. Both of its ids may be empty.
#pragma once
#include <string>

struct NativeCall;

class VAttribution {
public:
    static constexpr const char* NativeName = "com.velsdk.tracking.Attribution";

    static void Start(const std::string& appToken);  // also asks the device for the advertising id
    static void TrackEvent(const std::string& eventToken);

    static std::string GetAdvertisingId() { return _advertisingId; }  // once the device has told it
    static std::string GetDeviceId();                                 // the service's own

private:
    static void AdvertisingIdListener(const NativeCall& answer);
    static inline std::string _advertisingId;
};
