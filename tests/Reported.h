// What the game tells analytics and the publisher, for tests that do not run the real start-up.
#pragma once
#include "game/platform/analytics/VTrackingProvider.h"

namespace standin {
class Device;
}

class Reported : public VelSDK::VTrackingProvider {
public:
    static Reported& From(standin::Device& device);  // from now on

    struct Record {
        std::string name;
        JsonValue own;  // without the basic information; the publisher's values are all texts
    };
    List<Record> records;

    std::string Last(const std::string& name) const;  // its own keys as JSON; empty when there is none
    std::string Take();                               // since the last time: "gem_cost 50 30 shop; ..."

    void Init() override {}
    std::string Name() const override { return VTrackingManager::InHouse; }
    void LogEvent(const VTrackingArgs& args) override;
};
