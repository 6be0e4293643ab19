#include "game/shop/packageline/VBeginnerPackageLineLogic.h"

#include "game/playerdata/VUserData.h"
#include "game/runtime/Clocks.h"
#include "game/runtime/VGameRuntime.h"
#include "game/shell/popup/OfferPopDialog.h"
#include "game/shop/packageline/BeginnerPackageLineHelper.h"
#include "game/shop/packageline/BeginnerPackageProcessor.h"
#include "game/shop/packageline/IClickBuyDialog.h"
#include "game/shop/packageline/LimitPackageProcessor.h"
#include "game/shop/packageline/PackageLineProcessor.h"
#include "game/shop/purchase/VOrderNotes.h"
#include "game/shop/purchase/VUserIAPData.h"

LOGIC(VBeginnerPackageLineLogic, 850);

static std::string nameOf(const Shared<IPackageProcessor>& processor) {
    switch (processor ? processor->ProcessorType() : ProcessorTypes::None) {
        case ProcessorTypes::Beginner: return "BeginnerPackageProcessor";
        case ProcessorTypes::PackageLine: return "PackageLineProcessor";
        case ProcessorTypes::Limited: return "LimitPackageProcessor";
        case ProcessorTypes::None: return "";
    }
    return "";
}

// ---- the processors ----

void VBeginnerPackageLineLogic::registerEvents() {
    OfferPopDialog(this, VPopEvent::beginner_pack_line, [this](VPopCondition condition) {
        Evaluate();
        return InForce() ? InForce()->OnTryToPopPackage(condition) : nullptr;
    });
    RefreshWithFeature();
    Repeat(1, [this] { return InForce() && InForce()->OnUpdate(); });
}

void VBeginnerPackageLineLogic::RefreshWithFeature() {
    MakeProcessors();
    InitIapData();
    Evaluate();
}

void VBeginnerPackageLineLogic::MakeProcessors() {
    Log::Info("[VBeginnerPackageLineLogic] UnInit");
    DisposeProcessor();
    Log::Info("[VBeginnerPackageLineLogic] Init");
    using Mode = BeginnerPackageLineHelper::Mode;
    const Mode mode = BeginnerPackageLineHelper::ModeOfFeature();
    if (mode == Mode::OnePack) processorQueue.push_back(Shared<BeginnerPackageProcessor>::Make());
    if (mode == Mode::PackageLine) processorQueue.push_back(Shared<PackageLineProcessor>::Make(GetEventComp()));
    if (VGameRuntime::Feature()->IsLimitedPack == 1) processorQueue.push_back(Shared<LimitPackageProcessor>::Make());
}

// Only a product with a record can be triggered.
void VBeginnerPackageLineLogic::InitIapData() {
    for (auto product : VTableManager::GetIapStore().entries)
        VUserData::Current()->iapData->InitProduct(product->Id, 0);
}

void VBeginnerPackageLineLogic::InitProcessor() {
    while (!processorQueue.empty() && (!InForce() || InForce()->IsFinished())) {
        if (InForce()) InForce()->OnDispose();
        SetProcessor(processorQueue.Take(0));
    }
    Log::Info("[PackageLineLogic] CurrentPackageProcessor--use:" + nameOf(_inForce));
}

void VBeginnerPackageLineLogic::SetProcessor(Shared<IPackageProcessor> processor) {
    _inForce = std::move(processor);
    Log::Info("[PackageLineLogic] set {0} ", nameOf(_inForce));
}

void VBeginnerPackageLineLogic::Evaluate() {
    InitProcessor();
    if (InForce()) InForce()->OnInit(false);
}

void VBeginnerPackageLineLogic::DisposeProcessor() {
    for (const auto& waiting : std::exchange(processorQueue, {})) waiting->OnDispose();
    if (!InForce()) return;
    InForce()->OnDispose();
    SetProcessor(nullptr);
}

std::string VBeginnerPackageLineLogic::Dump() const { return InForce() ? InForce()->OnDump() : ""; }

void VBeginnerPackageLineLogic::On(GameEvents::UserDataLoaded&) {
    InitIapData();
    Evaluate();
}

// Only now is it certain what has ended, and what may begin.
void VBeginnerPackageLineLogic::On(GameEvents::LoginFinished&) {
    if (Clocks::IsDeviceDateRight()) VUserData::Current()->iapData->CorrectDates(PhoneTime::Now());
    Evaluate();
}

// ---- showing ----

Ref<VGameDialogBase> VBeginnerPackageLineLogic::TryToShow(const std::string& slot, const std::string& popSlot,
                                                          bool isManual) const {
    return InForce() ? InForce()->OnTryToShowPackage(slot, popSlot, isManual) : nullptr;
}

void VBeginnerPackageLineLogic::On(GameEvents::BeginnerPackageTryRecommmend& e) {
    // A closed shop and a lost level still ask, but nothing is offered for them any more.
    const bool mayShow = VGameRuntime::IsIAPEnabled() && e.reason != "close_shop" && e.reason != "fail";
    e.callback(mayShow ? TryToShow(e.reason, "beginner_recommmend", false) : nullptr);
}

void VBeginnerPackageLineLogic::On(GameEvents::BeginnerPackBuyBooster& e) {
    if (!e.onCallBack) return;
    if (VUserData::Current()->GetGems() >= e.buyPriceGem) return e.onCallBack(false);  // he gets what he has tapped
    auto dialog = TryToShow("no_gem", "booster", false);
    if (!dialog) return e.onCallBack(false);
    dialog->ClosedEvent += loose([dialog, answer = e.onCallBack] {
        auto offer = dialog.as<IClickBuyDialog>();
        answer(offer && offer->IsClickBuyPack());
    });
}

void VBeginnerPackageLineLogic::On(PackageLineEvents::ShowPackageLineDialog& e) { TryToShow(e.Slot, "click", true); }

// ---- purchases ----

void VBeginnerPackageLineLogic::On(GameEvents::IAP_PurchaseSuccessFinal& e) {
    auto bought = VOrderNotes::OfPresentPlayer().Bought(e.id);
    if (!bought) return;
    VUserIAPData& purchases = *VUserData::Current()->iapData;
    if (bought->LimitedTime == 0)
        purchases.historyNotLimitRepaypackPayStr =
            Format("{0}{1}:{2},", *purchases.historyNotLimitRepaypackPayStr, PhoneTime::Now(), bought->PurchaseDollar);
    if (*purchases.firstPushActiveTime == 0)
        purchases.historyMaxPayForFirstPush = std::max(*purchases.historyMaxPayForFirstPush, bought->PurchaseDollar);
    Send(GameEvents::TryTriggerTag::CreateTagPackLineBuy(std::to_string(bought->Id)));
    if (InForce()) InForce()->OnIapFinished(bought);
}
