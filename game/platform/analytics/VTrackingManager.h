// Hands analytics records to the providers, who keep or send them. One that comes late misses what went before.
#pragma once
#include "game/platform/analytics/VTrackingArgs.h"

namespace VelSDK {
class VTrackingProvider;
}

class VTrackingManager {
public:
    // The names of the providers that a normal run has.
    static constexpr const char* InHouse = "InHouse";
    static constexpr const char* Attribution = "Attribution";  // knows which advert brought the player

    template <class Provider, class... Arguments> static Provider& RegisterProvider(Arguments... arguments) {
        auto provider = std::make_shared<Provider>(std::move(arguments)...);
        provider->Init();
        AddProvider(provider);
        return *provider;
    }
    static void RegisterAttributionProvider();
    static void AddProvider(std::shared_ptr<VelSDK::VTrackingProvider> provider);  // it stays for good

    static void LogEvent(const VTrackingArgs& args);
    static void LogEventToProviders(const VTrackingArgs& args, const List<std::string>& providers);
    static bool LogFreshEvent(const VTrackingArgs& args);  // once for each name and installation; false from then on
    static void LogPurchase(float amount, const std::string& currency, const Json& parameters);
};
