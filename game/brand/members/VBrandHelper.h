// What others ask about the player's brand. NOT THERE YET: he joins none, unless a test says so.
#pragma once
#include "game/brand/members/VBrandData.h"
#include "game/playerdata/VUserData.h"

class VBrandHelper {
public:
    static Ptr<VBrandData> BrandData() { return VUserData::Current()->BrandData.get(); }
    static bool IsBrandShown() { return false; }  // to players of this level
    static bool IsInBrand() { return !BrandData()->GuildId.empty(); }
};
