#include "game/shop/packageline/TimedPackProcessor.h"

#include "game/playerdata/VUserData.h"
#include "game/runtime/Clocks.h"
#include "game/shop/IapTableEntryExtension.h"
#include "game/shop/purchase/VUserIAPData.h"
#include "game/tables/VGameTableTools.h"

static void reportTimeLeft(IPackageProcessor::Product pack, const char* slot) {
    Send(BiEvents::VGB_SendPackageTimeRemainBi::Create(IapTableEntryExtension::GetPlatformIdentifier(pack), pack->Type,
                                                       VGameTableTools::GetPackLeftTime(pack), slot));
}

VUserIAPData& TimedPackProcessor::Purchases() { return *VUserData::Current()->iapData; }

TimedPackProcessor::Product TimedPackProcessor::FindValidPackage() const {
    Product valid = First(VTableManager::GetIapStore().entries, [this](Product pack) {
        return IsMine(pack) && VGameTableTools::IsProductActive(pack) && !VGameTableTools::IsProductExpired(pack);
    });
    Note(valid ? Format("FindValidPackage -- found:{0}", valid->Id) : "FindValidPackage -- not found");
    return valid;
}

bool TimedPackProcessor::TryTriggerPackage(int id) {
    Product pack = VTableManager::GetIapStoreByID(id);
    if (!pack || VGameTableTools::IsProductActive(pack) || !Clocks::AreCertain()) return false;
    Note(Format("TryTriggerPackage -- trigger:{0}", id));
    const PhoneTime now = PhoneTime::Now();
    Purchases().TriggerProduct(id, now);
    Purchases().packLineCdTime = now + pack->LimitedTime;
    Send(GameEvents::DebugSetValue::Create(
        "trigger limit pack", Format("pack id:{0}|cd:{1}", id, LocalDate::Of(*Purchases().packLineCdTime))));
    Send<GameEvents::BeginnerPackageTrrigered>();
    reportTimeLeft(pack, "start");
    return true;
}

void TimedPackProcessor::ReportFirstShowing(Product pack, bool isManual) {
    const std::string onceKey = (isManual ? "manual_first_pop_" : "first_pop") + std::to_string(pack->Id);
    if (Preferences.GetInt(onceKey) != 0) return;
    reportTimeLeft(pack, isManual ? "pop" : "systom_pop");  // analytics spells it so
    Preferences.SetInt(onceKey, 1);
}

void TimedPackProcessor::OnIapFinished(Product bought) {
    reportTimeLeft(bought, "iap");
    const PhoneTime now = PhoneTime::Now();
    const bool isLast = !FindValidPackage();
    if (!isLast && *Purchases().packLineCdTime >= now) return;
    Note(isLast ? "OnIapFinished isLast packLineCdTime" : "OnIapFinished normal packLineCdTime");
    Purchases().packLineCdTime = now;  // the pause begins now, not when the offer would have ended
}
