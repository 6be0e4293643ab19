// Keeps the processors of packs in their order: the first that is not finished is in force, and decides the
// offer.
#pragma once
#include "game/playerdata/AnotherPlayer.h"
#include "game/runtime/VLogicBase.h"
#include "game/shop/packageline/IPackageProcessor.h"

class VBeginnerPackageLineLogic : public VLogicBase {
public:
    Shared<IPackageProcessor> InForce() const { return _inForce; }  // none when the feature table has none on

private:
    void registerEvents() override;
    void Removed() override { DisposeProcessor(); }
    void RefreshWithFeature();
    void MakeProcessors();
    static void InitIapData();
    void InitProcessor();
    void SetProcessor(Shared<IPackageProcessor> processor);
    void DisposeProcessor();
    void Evaluate();
    std::string Dump() const;
    Ref<VGameDialogBase> TryToShow(const std::string& slot, const std::string& popSlot, bool isManual) const;

    ON(GameEvents::GroupTableReloaded) { RefreshWithFeature(); }
    ON(GameEvents::AnotherPlayer) { MakeProcessors(); }  // also those that the last player had finished
    ON(GameEvents::UserDataLoaded);
    ON(GameEvents::LoginFinished);
    ON(PackageLineEvents::DumpPackageLineInfo) { Send(GameEvents::DebugSetValue::Create("pack line dump", Dump())); }
    ON(GameEvents::BeginnerPackageTryRecommmend, e);
    ON(GameEvents::BeginnerPackBuyBooster, e);
    ON(PackageLineEvents::ShowPackageLineDialog, e);
    ON(GameEvents::IAP_PurchaseSuccessFinal, e);

    Shared<IPackageProcessor> _inForce;
    List<Shared<IPackageProcessor>> processorQueue;  // whose turn comes later
};
