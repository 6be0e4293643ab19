// Hands analytics records to those who keep or send them.
// NOT THERE YET: the providers; a record only becomes a line of the log.
#pragma once
#include "game/platform/VTrackingArgs.h"

class VTrackingProviderInHouse;

class VTrackingManager {
public:
    template <class Provider> static void RegisterProvider() {}
    static void RegisterAttributionProvider() {}
    static constexpr const char* Attribution =
        "Attribution";  // the provider that knows which advert brought the player
    static void LogEvent(const VTrackingArgs& args);
    static void LogEventToProviders(const VTrackingArgs& args, const List<std::string>& providers);
};
