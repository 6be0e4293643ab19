// The service that knows which advert brought the player. NOT THERE YET: it knows nothing, unless a test says so.
#pragma once
#include <string>

class VAttribution {
public:
    static inline std::string advertisingId;
    static std::string GetDeviceId() { return {}; }
    static std::string GetAdvertisingId() { return advertisingId; }  // empty when the device tells none
};
