// How often the player has bought each sale package's part that costs a festival's currency.
#pragma once
#include "game/playerdata/PlayerRecord.h"

namespace GameEvents::model {
class VSalePackageData : public SaveRecord<VSalePackageData, PlainOfPlayer> {
public:
    struct PackageData : PlainRecord<PackageData> {
        SAVED(int, id) = 0;  // a row of the table sale_package
        SAVED(int, buyCount) = 0;
    };
    using SaveRecord::SaveRecord;
    int GetPackageBuyCount(int id) const;
    void BuyPackage(int id);
    void FromJson(const Json& from);

private:
    SAVED_AS("packages", List<PackageData>, _packages);
};
}  // namespace GameEvents::model
