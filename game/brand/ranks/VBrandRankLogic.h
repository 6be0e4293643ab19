// The two standing rankings of the clubs, as the server has them. What it said lately is not asked for again.
#pragma once
#include "game/playerdata/AnotherPlayer.h"
#include "game/runtime/Clocks.h"
#include "game/runtime/VLogicBase.h"

namespace VJson {
struct VBrandRankListData;
}

class VBrandRankLogic : public VLogicBase {
private:
    using Answer = Callback<Shared<VJson::VBrandRankListData>>;
    ON(GameEvents::RequestBrandRank, e) { RequestBrandRank(e.rankId, e.ranType, e.callback); }
    ON(GameEvents::UserDataLoaded) { _cache = {}; }
    void RequestBrandRank(const std::string& rankId, BrandRankType rankType, const Answer& callback);

    struct Cached {
        Shared<VJson::VBrandRankListData> list;
        PhoneTime askedAt;
    };
    PerPlayer<std::array<Cached, static_cast<size_t>(BrandRankType::Count)>> _cache;
};
