// The maker's own analytics: every record is kept until the server has taken the batch that carried it.
#pragma once
#include "game/platform/analytics/VTrackingBiCache.h"
#include "game/platform/analytics/VTrackingManager.h"
#include "game/platform/analytics/VTrackingProvider.h"

class VTrackingProviderInHouse : public VelSDK::VTrackingProvider {
public:
    static constexpr const char* KEY_TYPE = "type";

    VTrackingProviderInHouse();
    void Init() override;
    std::string Name() const override { return VTrackingManager::InHouse; }
    void LogEvent(const VTrackingArgs& args) override;
    void Keep() override { _cache.Flush(); }
    void FlushEvents();  // sends the oldest batch, unless one is on its way

private:
    void OnSent(bool success, int64_t maxSeqId, const std::string& message);

    VTrackingBiCache _cache;
    bool _sending = false;
};
