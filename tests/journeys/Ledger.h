// What a player owns, counted after each touch and at each start. All that he ever had must still be there, but for
// what the game itself reports as spent.
#pragma once
#include <map>

#include "game/platform/analytics/VTrackingProvider.h"

class Ledger : public VelSDK::VTrackingProvider {
public:
    explicit Ledger(std::string file);  // in which later runs of the test go on
    std::string Complaint();            // what is missing or overdrawn since the last time; empty when all is well

    using Counts = std::map<std::string, int64_t>;
    static Counts Possessions();  // of the one who plays
    static Counts PossessionsOf(const VUserData& player);

    void Init() override {}
    std::string Name() const override { return "Ledger"; }
    void LogEvent(const VTrackingArgs& args) override;

private:
    void Forget();
    void NotePurchase(const std::string& product);
    List<std::string> Differences(Counts now) const;  // to what was there and what was reported
    std::string _file, _player;
    Counts _had;      // at the last look
    Counts _changes;  // reported since then
    bool _isWritten = false;
};
