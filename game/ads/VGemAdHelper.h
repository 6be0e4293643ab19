// What videos for gems pay. Those watched in a row are a chain, whose rewards rise.
#pragma once
#include "game/playerdata/AnotherPlayer.h"
#include "game/tables/defs/VTableAdsVideoGem.h"

class VGemAdHelper {
public:
    static constexpr int MaxLvForAnyPlayer = 0;
    static constexpr const char* AdsVideoEntryId = "gem";

    static Row<VTableAdsVideoGem::Entry> GetEntryForCurrentLevel();
    static bool IsConfigAvailable() { return bool(GetEntryForCurrentLevel()); }

    // ---- only while IsConfigAvailable ----
    static int GetNextRewardNumber();
    static int ChainLength() { return Multipliers().Count(); }
    static int PlaceInChain() { return IsNextConstant ? int(ConstantlyWatchRvCount) : 0; }

private:
    friend class VGemAdLogic;                                 // keeps the chain
    static inline PerPlayer<int> ConstantlyWatchRvCount = 0;  // videos of the chain that he has finished
    static inline PerPlayer<bool> IsNextConstant = false;     // the video under way continues it
    static List<std::string> Multipliers() { return Split(GetEntryForCurrentLevel()->RewardContantRatio, ','); }
};
