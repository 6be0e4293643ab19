#include "game/shop/packageline/LimitPackageProcessor.h"

#include "game/runtime/Clocks.h"
#include "game/runtime/VGameRuntime.h"
#include "game/shop/packageline/BeginnerPackageLineHelper.h"
#include "game/shop/packageline/PackDialogs.h"
#include "game/shop/purchase/VUserIAPData.h"
#include "game/tables/VGameTableTools.h"

bool LimitPackageProcessor::IsMine(Product product) const {
    return product->Type == VGameTableTools::IAP_TYPE_LIMITED ||
           product->Type == VGameTableTools::IAP_TYPE_LIMIT_REPAYPACK;
}

// ---- the next offer ----

void LimitPackageProcessor::OnInit(bool) {
    Note("OnInit");
    if (VGameTableTools::IsBeginnerPackUnlocked() && !FindValidPackage()) TriggerLimitedPack();
}

void LimitPackageProcessor::TriggerLimitedPack() {
    if (!Clocks::AreCertain()) return;
    constexpr int packForWhoNeverPaid = 70000;
    const bool hasPaid = Purchases().IsPaidUser();
    Note(hasPaid ? "TriggerLimitedPack -IsPaidUser" : "TriggerLimitedPack -IsFreeUser");
    const PhoneTime now = PhoneTime::Now();
    const int pause = hasPaid ? VGameRuntime::GameConfig()->RepayPackCd : VGameRuntime::GameConfig()->UnpayPackCd;
    if (const int left = *Purchases().packLineCdTime + pause - now; left >= 0)
        return Note(Format("TriggerLimitedPack -left time:{0}", left));

    if (hasPaid && *Purchases().isFirstPush) OpenFirstPush(now);
    if (Product next = hasPaid ? FilterLimitRepaypack() : VTableManager::GetIapStoreByID(packForWhoNeverPaid))
        TryTriggerPackage(next->Id);
}

void LimitPackageProcessor::OpenFirstPush(PhoneTime now) {
    Purchases().isFirstPush = false;
    Purchases().firstPushActiveTime = now;
    if (Product pack = GetLimitRepaypackEntryByPrice(Purchases().historyMaxPayForFirstPush))
        Purchases().firstPushEndTime = now + pack->LimitedTime;
}

// Without a record of the most that he has paid, a type such as "paid_user_30rmb" tells it.
void LimitPackageProcessor::FillInMostPaid() {
    const List<std::string> words = Split(*Purchases().lastUserType, '_');
    float price = 0;
    if (*Purchases().historyMaxPayForFirstPush == 0 && words.Count() >= 3 &&
        TryParse(Replace(words.back(), "rmb", ""), price))
        Purchases().historyMaxPayForFirstPush = price;
}

LimitPackageProcessor::Product LimitPackageProcessor::TakeFirstRepayPack() {
    FillInMostPaid();
    return GetLimitRepaypackEntryByPrice(Purchases().historyMaxPayForFirstPush);
}

LimitPackageProcessor::Product LimitPackageProcessor::FilterLimitRepaypack() {
    const VUserIAPData& purchases = Purchases();
    const PhoneTime now = PhoneTime::Now(), firstEnd = purchases.firstPushEndTime;
    if (*purchases.firstPushActiveTime <= now && now < firstEnd) return TakeFirstRepayPack();
    if (firstEnd <= 0 || now <= firstEnd) return nullptr;
    auto last = purchases.GetLimitRepaypackLastDisappearProductData();
    if (!last) return TakeFirstRepayPack();

    Product lastPack = purchases.GetLimitRepaypackLastDisappearEntry();
    const bool wasBought = last->boughtTime > last->activeTime;
    const PhoneTime offerEnd = last->activeTime + lastPack->LimitedTime;
    const PhoneTime end = wasBought ? std::min(last->boughtTime, offerEnd) : offerEnd;
    float paidMeanwhile = 0;
    for (float price : purchases.GetPriceListByTime(last->activeTime, end))
        paidMeanwhile = std::max(paidMeanwhile, price);
    if (paidMeanwhile >= lastPack->PurchaseDollar) return GetLimitRepaypackEntryByPrice(paidMeanwhile);
    return VUserIAPData::GetLimitRepaypackByPurchaseOrder(lastPack->PurchaseOrder + (wasBought ? 1 : -1));
}

LimitPackageProcessor::Product LimitPackageProcessor::GetLimitRepaypackEntryByPrice(float price) {
    constexpr auto byPrice = &VTableIapStore::Entry::PurchaseDollar;
    constexpr float lessThanACent = 0.009f;
    const auto ladder = VGameTableTools::GetLimitRepaypackEntries();
    if (Product same =
            First(ladder, [&](Product rung) { return std::abs(rung->PurchaseDollar - price) < lessThanACent; }))
        return same;
    const auto priced = Where(ladder, [](Product rung) { return rung->PurchaseDollar > 0; });
    Product below = Greatest(byPrice, Where(priced, [&](Product rung) { return rung->PurchaseDollar < price; }));
    return below ? below : First(SortedBy(byPrice, priced));
}

// ---- showing ----

Ref<VGameDialogBase> LimitPackageProcessor::OnTryToPopPackage(VPopCondition condition) {
    Note("OnTryToPopPackage");
    if (!VGameTableTools::IsBeginnerPackUnlocked()) return nullptr;
    if (!FindValidPackage()) TriggerLimitedPack();
    Product pack = FindValidPackage();
    const LocalDate pauseBegins = LocalDate::Of(*Purchases().packLineCdTime);
    Send(GameEvents::DebugSetValue::Create(
        "新手|循环限时礼包",
        pack ? Format("pack id:{0}|type:{1}|cd:{2}", pack->Id, pack->Type, pauseBegins) : "当前没有激活"));
    return OnTryToShowPackage("pop_up", NameOf(condition), false);
}

Ref<VGameDialogBase> LimitPackageProcessor::OnTryToShowPackage(const std::string& slot, const std::string& popSlot,
                                                               bool isManual) {
    Product pack = FindValidPackage();
    if (!pack) return nullptr;
    Note(Format("OnTryToShowPackage isManual=={0}", isManual));
    const std::string lastShowTime = BeginnerPackageLineHelper::LAST_SHOW_TIME + std::to_string(pack->Id);
    const PhoneTime now = PhoneTime::Now();
    const PhoneTime next(Preferences.GetInt(lastShowTime) + pack->LimitedTime);
    if (!isManual && Clocks::LeftOf(pack->LimitedTime, next - now) > 0) return nullptr;
    Preferences.SetInt(lastShowTime, now.Number());
    ReportFirstShowing(pack, isManual);
    return VMainBeginnerPackDetailDialogBase::Show(pack, slot, popSlot);
}
