// The treasure that a brand fills together. NOT THERE YET: it never runs.
#pragma once

class VBrandTreasureHelper {
public:
    static bool IsEventRunning() { return false; }
    static std::string GetTargetName() { return {}; }  // what scores
};
