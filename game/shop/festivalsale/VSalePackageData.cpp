#include "game/shop/festivalsale/VSalePackageData.h"

#include "engine/data/Codec.h"
#include "engine/data/Json.h"

namespace GameEvents::model {
int VSalePackageData::GetPackageBuyCount(int id) const {
    auto known = std::ranges::find(_packages, id, &PackageData::id);
    return known == _packages.end() ? 0 : known->buyCount;
}

void VSalePackageData::BuyPackage(int id) {
    auto known = std::ranges::find(_packages, id, &PackageData::id);
    PackageData& package = known == _packages.end() ? _packages.emplace_back() : *known;
    package.id = id;
    ++package.buyCount;
    NotifyDataChange();
}

// A save without the list is no error: nothing was bought.
void VSalePackageData::FromJson(const Json& from) {
    _packages.clear();
    if (ChildOf(from, "packages").is_array()) SaveRecord::FromJson(from);
}
}  // namespace GameEvents::model
