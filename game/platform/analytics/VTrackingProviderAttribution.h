// Tells the attribution service of the few events that it has a token for.
#pragma once
#include "game/platform/analytics/VTrackingManager.h"
#include "game/platform/analytics/VTrackingProvider.h"

namespace VelSDK {
class VTrackingProviderAttribution : public VTrackingProvider {
public:
    static constexpr const char* PURCHASE_EVENT = "purchase";  // has a token, but nobody reports it yet

    VTrackingProviderAttribution(std::string appToken, Dict<std::string, std::string> registeredEventMap)
        : m_appToken(std::move(appToken)), m_registeredEventMap(std::move(registeredEventMap)) {}

    void Init() override;
    std::string Name() const override { return VTrackingManager::Attribution; }
    void LogEvent(const VTrackingArgs& args) override;
    void LogPurchase(float, const std::string&, const Json&) override {}
    std::optional<std::string> GetTokenByEventName(const std::string& eventName) const;

private:
    std::string m_appToken;
    Dict<std::string, std::string> m_registeredEventMap;
};
}  // namespace VelSDK
