#include "game/platform/analytics/VTrackingManager.h"

#include "engine/data/Json.h"
#include "game/platform/analytics/VTrackingProviderLUX.h"

static void log(const char* to, const VTrackingArgs& args) {
    Log::Info("{0} {1} {2}", to, args.Name, PrintJson(*args.dic));
}

void VTrackingManager::LogEvent(const VTrackingArgs& args) { log("tracking", args); }
void VTrackingManager::LogEventToProviders(const VTrackingArgs& args, const List<std::string>& providers) {
    for (auto& provider : providers) log(provider.c_str(), args);
}

void VTrackingProviderLUX::CustomEvent(const VTrackingArgs& event) { log("publisher", event); }
void VTrackingProviderLUX::PurchaseEventWithContentType(const std::string& contentType, const std::string& contentName,
                                                        const std::string& contentId, int contentNumber,
                                                        const std::string& paymentChannel, const std::string& currency,
                                                        int amount, bool success) {
    Log::Info("publisher purchase {0},{1},{2},{3},{4},{5},{6},{7}", contentType, contentName, contentId, contentNumber,
              paymentChannel, currency, amount, success);
}
void VTrackingProviderLUX::UpdateLevelEventWithLevel(int level) { Log::Info("publisher level {0}", level); }
