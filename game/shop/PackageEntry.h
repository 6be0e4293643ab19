// A package that the shop offers outside itself. NOT THERE YET: its kinds; it holds one product.
#pragma once

NAMED_ENUM(PackageShowType, Base, PackageLine, FestivalItem, FestivalJigsaw, BattlePass)

class PackageEntry {
public:
    bool IsExist(int iapId) const { return IapEntry && IapEntry->Id == iapId; }
    PackageShowType ShowType{};
    Row<VTableIapStore::Entry> IapEntry;
    int EventUID = 0;
    Row<VTableBattlePass::Entry> CfgBattlePass;
};
