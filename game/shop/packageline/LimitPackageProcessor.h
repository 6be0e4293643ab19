// Keeps timed offers coming, with a pause after each: one fixed pack for who never paid, else a rung of a ladder of
// prices, which goes up when he bought the last one and down when not.
#pragma once
#include "game/runtime/Clocks.h"
#include "game/shop/packageline/TimedPackProcessor.h"

class LimitPackageProcessor : public TimedPackProcessor {
public:
    LimitPackageProcessor() : TimedPackProcessor("LimitPackageProcessor") {}
    ProcessorTypes ProcessorType() const override { return ProcessorTypes::Limited; }
    bool IsFinished() override { return false; }
    void OnInit(bool forceRefresh) override;
    Product GetCurrentPackage() override { return FindValidPackage(); }
    Ref<VGameDialogBase> OnTryToPopPackage(VPopCondition condition) override;
    Ref<VGameDialogBase> OnTryToShowPackage(const std::string& slot, const std::string& popSlot,
                                            bool isManual) override;

    static Product FilterLimitRepaypack();                      // the next one
    static Product GetLimitRepaypackEntryByPrice(float price);  // that rung, else the one below, else the lowest

private:
    bool IsMine(Product product) const override;
    void TriggerLimitedPack();
    static void OpenFirstPush(PhoneTime now);
    static Product FirstRepayPack();
};
