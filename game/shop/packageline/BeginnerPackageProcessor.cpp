#include "game/shop/packageline/BeginnerPackageProcessor.h"

#include "game/playerdata/EnergyData.h"
#include "game/playerdata/VUserData.h"
#include "game/runtime/Clocks.h"
#include "game/runtime/VGameRuntime.h"
#include "game/runtime/VTimeUtils.h"
#include "game/shop/packageline/PackDialogs.h"
#include "game/tables/VGameTableTools.h"
#include "game/ui/VUIManager.h"

bool BeginnerPackageProcessor::IsMine(Product product) const {
    return product->Type == VGameTableTools::IAP_TYPE_BEGINNER &&
           product->Id == VGameRuntime::GameConfig()->BeginnerPackIapId;
}

// The pack may have become due just now, so it is triggered first. While the clocks are uncertain it cannot be, and is
// not finished either: the next processor would take its place for good.
bool BeginnerPackageProcessor::IsFinished() {
    OnInit(false);
    return Clocks::AreCertain() && VGameTableTools::IsBeginnerPackUnlocked() && !FindValidPackage();
}

void BeginnerPackageProcessor::OnInit(bool) {
    Note("OnInit");
    TriggerBeginnerPack();
}

void BeginnerPackageProcessor::TriggerBeginnerPack() {
    auto config = VGameRuntime::GameConfig();
    Product pack = VTableManager::GetIapStoreByID(config->BeginnerPackIapId);
    if (!pack || !IsMine(pack) || VUserData::Current()->GetLevel() < config->BeginnerPackOpenLevel) return;
    if (!VGameTableTools::IsProductExpired(pack) && VGameTableTools::GetPurchaseCount(pack) <= 0)
        TryTriggerPackage(pack->Id);
}

BeginnerPackageProcessor::Product BeginnerPackageProcessor::GetCurrentPackage() {
    return VGameTableTools::IsBeginnerPackUnlocked() ? FindValidPackage() : nullptr;
}

// ---- showing ----

Ref<VGameDialogBase> BeginnerPackageProcessor::OnTryToPopPackage(VPopCondition condition) {
    Note("OnTryToPopPackage");
    if (!VGameRuntime::IsIAPEnabled()) return nullptr;
    return OnTryToShowPackage(condition == VPopCondition::m3_fail ? "fail" : "pop_up", NameOf(condition), false);
}

Ref<VGameDialogBase> BeginnerPackageProcessor::OnTryToShowPackage(const std::string& slot, const std::string& popSlot,
                                                                  bool isManual) {
    Note(Format("OnTryToShowPackage isManual=={0}", isManual));
    Product pack = GetCurrentPackage();
    if (!pack) return nullptr;
    if (!isManual) {
        const char* rule = RuleThatShows(slot);
        if (!rule) return nullptr;
        Preferences.SetInt(rule, VTimeUtils::TimeToDateInt(LocalDate::Now()));
        Preferences.SetInt(SHOW_POP_TIME_STAMP_KEY, PhoneTime::Now().Number());
    }
    ReportFirstShowing(pack, isManual);
    return ShowDialog(slot, popSlot);
}

const char* BeginnerPackageProcessor::RuleThatShows(const std::string& slot) {
    if (slot == "fail") return IsBeginnerPackEnergyPop() ? SHOWN_KEY : nullptr;
    if (Preferences.GetInt(SHOWN_KEY) <= 0 && VGameTableTools::IsBeginnerPackCanRecommend()) return SHOWN_KEY;
    return Preferences.GetInt(SHOW_POP_LV_KEY) <= 0 && IsBeginnerPackCanPop() ? SHOW_POP_LV_KEY : nullptr;
}

bool BeginnerPackageProcessor::IsBeginnerPackCanPop() {
    return VUserData::Current()->GetLevel() >= VGameRuntime::GameConfig()->BeginnerPackPopLevel &&
           Preferences.GetInt(SHOWN_KEY) == 0;
}

bool BeginnerPackageProcessor::IsBeginnerPackEnergyPop() {
    EnergyData& energy = *VUserData::Current()->energyData;
    auto config = VGameRuntime::GameConfig();
    if (energy.hasUnlimitedEnergy() || energy.curValue() > config->BeginnerPackPopEnergyNum) return false;
    const PhoneTime next(Preferences.GetInt(SHOW_POP_TIME_STAMP_KEY) + config->BeginnerPackPopCd);
    return Clocks::LeftOf(config->BeginnerPackPopCd, next - PhoneTime::Now()) == 0;
}

Ref<VGameDialogBase> BeginnerPackageProcessor::ShowDialog(const std::string& slot, const std::string& popSlot) {
    Send(BiEvents::VGB_SendBeginnerBi::Create(slot));
    auto dialog = VUIManager::PushDialogIfNotExist<VMainBeginnerPackDetailDialog>("Main_Beginner_Pack_Detail_Dialog");
    if (dialog) dialog->Init(popSlot);
    return dialog;
}
