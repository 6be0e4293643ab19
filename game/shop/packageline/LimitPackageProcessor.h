// Keeps timed offers coming, with a pause after each. Who has never paid gets one fixed pack; who has paid gets a rung
// of a ladder of prices, the next one up when he bought the last pack, the next one down when not.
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

    static Product FilterLimitRepaypack();                      // the next rung; notes the price of the first
    static Product GetLimitRepaypackEntryByPrice(float price);  // that rung, else the one below, else the lowest

private:
    bool IsMine(Product product) const override;
    void TriggerLimitedPack();
    static void OpenFirstPush(PhoneTime now);  // the "first push" is the first offer to who has paid
    static void FillInMostPaid();
    static Product TakeFirstRepayPack();
};
