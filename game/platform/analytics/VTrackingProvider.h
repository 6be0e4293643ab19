// Somebody who keeps or sends analytics records, and the list of all of them.
#pragma once
#include "game/platform/analytics/VTrackingArgs.h"
#include "game/runtime/Singleton.h"

namespace VelSDK {
class VTrackingProvider {
public:
    virtual ~VTrackingProvider() = default;
    virtual void Init() = 0;  // once, before it is added
    virtual std::string Name() const = 0;
    virtual void LogEvent(const VTrackingArgs& args) = 0;
    virtual void Keep() {}  // writes down what nobody has taken yet: the game may end
    virtual void LogPurchase(float amount, const std::string& currency, const Json& parameters);
};

// Providers last as long as the process: their timers and requests may point at them.
class VTracking : public SingletonNew<VTracking> {
public:
    static constexpr const char* KEY_LEVEL = "level";
    static constexpr const char* EVENT_TYPE_FUNNEL_END_LEVEL = "end_level";
    static constexpr const char* EVENT_TYPE_BOOSTER_USE = "booster_use";
    static constexpr const char* EVENT_TYPE_USE_ITEM = "use_item";
    static constexpr const char* EVENT_TYPE_GENERAL_EVENT = "general_event";

    void AddProvider(std::shared_ptr<VTrackingProvider> provider) { _providers.push_back(std::move(provider)); }
    Ptr<VTrackingProvider> GetProvider(const std::string& name) const;

    void Keep();
    void LogEvent(const VTrackingArgs& args);
    void LogEventToProviders(const VTrackingArgs& args, const List<std::string>& providers);
    void LogPurchase(float amount, const std::string& currency, const Json& parameters);

private:
    List<std::shared_ptr<VTrackingProvider>> _providers;
};
}  // namespace VelSDK
