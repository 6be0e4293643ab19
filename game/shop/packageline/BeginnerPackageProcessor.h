// Offers the one pack for beginners, once.
#pragma once
#include "game/shop/packageline/TimedPackProcessor.h"

class BeginnerPackageProcessor : public TimedPackProcessor {
public:
    // Preferences. The first two hold dates, but only count as "it was shown".
    static constexpr const char* SHOWN_KEY = "beginner_pack_pop_date";
    static constexpr const char* SHOW_POP_LV_KEY = "beginner_pack_poplv_date";
    static constexpr const char* SHOW_POP_TIME_STAMP_KEY = "beginner_pack_pop_time_stamp_cd";

    BeginnerPackageProcessor() : TimedPackProcessor("BeginnerPackageProcessor") {}
    ProcessorTypes ProcessorType() const override { return ProcessorTypes::Beginner; }
    bool IsFinished() override;
    void OnInit(bool forceRefresh) override;
    Product GetCurrentPackage() override;
    Ref<VGameDialogBase> OnTryToPopPackage(VPopCondition condition) override;
    Ref<VGameDialogBase> OnTryToShowPackage(const std::string& slot, const std::string& popSlot,
                                            bool isManual) override;

private:
    bool IsMine(Product product) const override;
    void TriggerBeginnerPack();
    static const char* RuleThatShows(const std::string& slot);  // the key that its showing sets; none: it stays shut
    static bool IsBeginnerPackCanPop();
    static bool IsBeginnerPackEnergyPop();
    static Ref<VGameDialogBase> ShowDialog(const std::string& slot, const std::string& popSlot);
};
