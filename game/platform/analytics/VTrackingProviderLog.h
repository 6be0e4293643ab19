// Providers for diagnosis; a normal run registers neither.
#pragma once
#include "game/platform/analytics/VTrackingBiCache.h"
#include "game/platform/analytics/VTrackingProvider.h"

namespace VelSDK {
// Keeps the records in a file that people can read, and sends none.
class VTrackingProviderLog : public VTrackingProvider {
public:
    void Init() override;
    std::string Name() const override { return "Logger"; }
    void LogEvent(const VTrackingArgs& args) override;
    void Keep() override { _cache->Flush(); }
    void NewLog(const std::string& postFix);  // goes on in a file of that name
    void FlushEvents() { _cache->CheckAndFlush(); }

private:
    void Open(const std::string& fileName);

    std::optional<VTrackingBiCache> _cache;
};
}  // namespace VelSDK

class VTrackingProviderDebug : public VelSDK::VTrackingProvider {
public:
    void Init() override { Log::Info("Init tracking provider debug"); }
    std::string Name() const override { return "Debug"; }
    void LogEvent(const VTrackingArgs&) override {}
};
