// A pack that is offered beside the price of going on with a level.
#pragma once
#include "game/tables/defs/VTableBattlePass.h"

NAMED_ENUM(PackageShowType, Base, PackageLine, FestivalItem, FestivalJigsaw, BattlePass)

class PackageEntry {
public:
    using Product = Row<VTableIapStore::Entry>;
    void AddOtherEntry(Product other);  // the dialog of this pack sells the other product too
    bool IsExist(int iapId) const;      // whether the product is this pack or one of the others
    std::string TemplateLoadPath() const;
    std::string GetPackageShowDialogName() const;  // the dialog that a tap opens

    PackageShowType ShowType{};
    Product IapEntry;

    // ---- of a battle pass ----
    int EventUID = 0;  // the season's period
    Row<VTableEvent::Entry> CfgEvent;
    Row<VTableBattlePass::Entry> CfgBattlePass;

private:
    List<Product> _otherEntries;
};
