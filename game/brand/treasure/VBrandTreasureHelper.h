// The treasure that a brand fills together. NOT THERE YET: it never runs.
#pragma once

class VBrandTreasureHelper {
public:
    static int SettlementId() { return 0; }
    static bool IsEventCompleted() { return false; }
    static bool IsNotJoinGuildEvent() { return true; }
    static bool IsEventRunning() { return false; }
    static std::string GetTargetName() { return {}; }  // what scores
};
