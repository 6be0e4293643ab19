// Runs the line of packs that belongs to the player's type. Another type counts only once the line has ended.
#pragma once
#include "game/shop/packageline/IPackageProcessor.h"
#include "game/shop/packageline/PackageLineState.h"

class PackageLineProcessor : public IPackageProcessor {
public:
    explicit PackageLineProcessor(const Ref<VGameEventComponent>& events);
    ProcessorTypes ProcessorType() const override { return ProcessorTypes::PackageLine; }
    bool IsFinished() override;
    void OnInit(bool forceRefresh) override { UpdatePackageLine(forceRefresh); }
    bool OnUpdate() override;
    void OnDispose() override;
    std::string OnDump() const override { return manager ? manager->Dump() : ""; }
    Product GetCurrentPackage() override;
    void OnIapFinished(Product bought) override;
    Ref<VGameDialogBase> OnTryToPopPackage(VPopCondition condition) override;
    Ref<VGameDialogBase> OnTryToShowPackage(const std::string& slot, const std::string& popSlot,
                                            bool isManual) override;

private:
    void UpdatePackageLine(bool forceRefresh);
    int GetCurrentPackageLine(bool forceRefresh);  // begins the line of a new type when the last one has ended
    void OnStateChanged(PackageLineAction action);
    void MoveNext(PackageLineAction action);
    Ptr<PackageLineState> Current() const { return manager ? manager->CurrentPackageLine() : nullptr; }

    bool _isMoving = false;
    std::optional<PackageLineAction> _nextMove;
    Ptr<PackageLineStateManager> manager;  // from its first OnInit on
    Ref<VGameEventComponent> eventComponent;
    Shared<VEventListener> listener;
};
