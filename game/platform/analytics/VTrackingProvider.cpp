/*
 * Walks through the providers in the order in which they were added and hands each call on to
 * them. It also supplies the purchase record for providers that do not override LogPurchase.
 */
#include "game/platform/analytics/VTrackingProvider.h"

#include "engine/data/Json.h"

namespace VelSDK {
// The parameters become the record's keys if they are an object; otherwise it starts empty. Set
// then makes the given amount and currency win over parameters of the same name.
void VTrackingProvider::LogPurchase(float amount, const std::string& currency, const Json& parameters) {
    VTrackingArgs args("purchases", VTrackingArgTypes::Empty);
    if (parameters.is_object()) args.dic = parameters;
    LogEvent(args.Set("logPurchase", amount).Set("currency", currency));
}

// The first match wins, and the list remains the owner of what is returned.
Ptr<VTrackingProvider> VTracking::GetProvider(const std::string& name) const {
    for (auto& provider : _providers)
        if (provider->Name() == name) return provider.get();
    return nullptr;
}

void VTracking::Keep() {
    for (auto& provider : _providers) provider->Keep();
}

void VTracking::LogEvent(const VTrackingArgs& args) {
    for (auto& provider : _providers) provider->LogEvent(args);
}

void VTracking::LogEventToProviders(const VTrackingArgs& args, const List<std::string>& providers) {
    for (auto& provider : _providers)
        if (std::ranges::count(providers, provider->Name()) > 0) provider->LogEvent(args);
}

void VTracking::LogPurchase(float amount, const std::string& currency, const Json& parameters) {
    for (auto& provider : _providers) provider->LogPurchase(amount, currency, parameters);
}
}  // namespace VelSDK
