// The level that is played, as the parts of its display ask for it.
#pragma once
#include "game/match3/game/VEraseRuntimeData.h"

namespace VMatch3 {
struct ShownLevel {
    const VEraseMapExtraData& Settings() const;
    bool IsTimed() const { return play->mode() == VMapMode::TIME; }
    bool IsEnergyOpen() const { return isEditor || play->isEnergyOpen(); }
    bool HasMainLayout() const;  // the one with room for the energy meter
    int GetHardLevel() const;    // a grade of PlayRules.h

    Shared<VEraseRuntimeData> play;
    bool isEditor = false;
};
}  // namespace VMatch3
