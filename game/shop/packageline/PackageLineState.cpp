#include "game/shop/packageline/PackageLineState.h"

#include "game/playerdata/VUserData.h"
#include "game/playerdata/VUserTypeData.h"
#include "game/runtime/Clocks.h"
#include "game/shop/purchase/VUserIAPData.h"
#include "game/tables/VGameTableTools.h"

static VUserIAPData& offersOfLine() { return *VUserData::Current()->iapData; }

PackageLineState::PackageLineState(Row<VTableBeginnerPackLine::Entry> config)
    : StateBase(config ? config->Id : 0), Config(config) {}

void PackageLineState::OnStateEnter(const std::any&) {
    if (IsEndState()) return;
    IsExit = false;
    IapEntry = VTableManager::GetIapStoreByID(Config->IapId);
    RefreshProduct();
}

void PackageLineState::OnStateUpdate() {
    if (IapEntry && !IsExit) RefreshProduct();
}

void PackageLineState::OnStateExit() {
    if (!IsEndState()) offersOfLine().StopProduct(Config->IapId);
}

void PackageLineState::RefreshProduct() {
    if (!Clocks::AreCertain()) return;  // a wrong date would end the offer, which nobody can buy meanwhile
    const int id = IapEntry->Id;
    if (!offersOfLine().IsProductRunning(id)) {
        if (VGameTableTools::IsProductTriggered(IapEntry) && Config->IsPackPopAgain != 1)
            return ExitState(PackageLineAction::Buy);  // offered before, bought or not: the line goes on
        if (IsProductUnlocked()) TriggerProduct();
        return;
    }
    if (offersOfLine().GetProductPackLineState(id) == VUserIAPData::Running) {
        if (GetProductLeftTime() > 0) return;
        Send(GameEvents::TryTriggerTag::CreateTagPackLineNotBuy(std::to_string(id)));
        Report("over");
        offersOfLine().ExpireProduct(id);
    }
    if (IsInPackageCD()) return;

    Log::Info("[PackageLineState] Package is in end!");
    const int state = offersOfLine().GetProductPackLineState(id);
    if (state != VUserIAPData::Bought && state != VUserIAPData::Expired)
        Log::Error("[PackageLineState] Package state not right:{0}", state);
    ExitState(state == VUserIAPData::Bought ? PackageLineAction::Buy : PackageLineAction::Expire);
}

void PackageLineState::TriggerProduct() {
    Log::Info("[PackageLineState] TriggerProduct {0}", IapEntry->Id);
    const PhoneTime now = PhoneTime::Now(), end = now + IapEntry->LimitedTime;
    offersOfLine().TriggerProduct(IapEntry->Id, now);
    offersOfLine().RunProduct(IapEntry->Id);
    offersOfLine().packLineCdTime = end;
    Log::Info("[PackageLineState] TriggerProduct --update packLineCdTime:{0}", end.Utc());
    Report("start");
    Send<GameEvents::BeginnerPackageTrrigered>();
    Send(GameEvents::DebugSetValue::Create("礼包线", Format("pack id:{0}|cd:{1}", IapEntry->Id, LocalDate::Of(end))));
}

void PackageLineState::ExitState(PackageLineAction action) {
    Log::Info("[PackageLineState] ExitState:{0}-{1}", IapEntry->Id, NameOf(action));
    IsExit = true;
    Send(PackageLineEvents::PackageStateChanged::Create(action));
}

void PackageLineState::Report(const char* slot) const {
    Send(BiEvents::VGB_PackageLinePop::Create(std::to_string(Config->IapId),
                                              VUserData::Current()->UserTypeData->UserTypeString(),
                                              std::to_string(Type), slot));
}

int PackageLineState::GetProductLeftTime() const {
    return IapEntry->LimitedTime < 1 ? 0 : VGameTableTools::GetPackLeftTime(IapEntry);
}

bool PackageLineState::IsInPackageCD() const {
    return PhoneTime::Now() < *offersOfLine().packLineCdTime + Config->AfterLineCd;
}

bool PackageLineState::IsProductActive() const {
    if (!IapEntry || VGameTableTools::IsSoldOut(IapEntry)) return false;
    return VGameTableTools::GetPackLeftTime(IapEntry) > 0 && VGameTableTools::IsProductTriggered(IapEntry);
}

bool PackageLineState::IsProductUnlocked() const { return Config && VUserData::Current()->GetLevel() >= Config->Level; }

std::string PackageLineState::ToString() const {
    if (IsEndState()) return "PackLine: End";
    return Format("PackLine:{0}-IapId:{1},IsPackPopAgain:{2},CD:{3}", Config->Id, Config->IapId, Config->IsPackPopAgain,
                  Config->AfterLineCd);
}

// ---- the machine ----

PackageLineStateManager& PackageLineStateManager::Instance() {
    static PackageLineStateManager machine;
    return machine;
}

PackageLineStateManager::PackageLineStateManager() {
    AddState(Shared<PackageLineState>::Make());
    for (auto row : VTableManager::GetBeginnerPackLine().entries) {
        AddState(Shared<PackageLineState>::Make(row));
        AddStateTransition(row->Id, PackageLineAction::Buy, row->BuyAfter);
        AddStateTransition(row->Id, PackageLineAction::Expire, row->NotBuyAfter);
    }
}

bool PackageLineStateManager::IsPackageLineEnded() const {
    return CurrentState && CurrentPackageLine()->IsEndState() && *offersOfLine().lastUserType != "none";
}
