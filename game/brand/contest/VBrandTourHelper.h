// The tournament of the brands. NOT THERE YET: it never runs.
#pragma once

class VBrandTourHelper {
public:
    static bool IsBrandPk() { return false; }  // the type of its row
    static bool IsEventPlayable() { return false; }
    static bool HasPointsToLose() { return false; }    // by leaving his club now
    static std::string GetTargetName() { return {}; }  // what scores
};
