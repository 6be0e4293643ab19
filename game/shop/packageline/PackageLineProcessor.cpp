#include "game/shop/packageline/PackageLineProcessor.h"

#include "game/playerdata/EnergyData.h"
#include "game/playerdata/VUserData.h"
#include "game/playerdata/VUserTypeData.h"
#include "game/runtime/Clocks.h"
#include "game/runtime/VGameRuntime.h"
#include "game/shop/packageline/BeginnerPackageLineHelper.h"
#include "game/shop/packageline/PackDialogs.h"
#include "game/shop/purchase/VUserIAPData.h"

static VUserIAPData& lineRecord() { return *VUserData::Current()->iapData; }

static Row<VTableUserTypeRulesConfig::Entry> ruleOfPlayer() {
    VUserTypeData& types = *VUserData::Current()->UserTypeData;
    types.BuildUserType(false);  // else done when the record is read, which a new player's never was
    return types.GetRule(VUserTypeData::RULE_TYPE_BEGINNER_PACK_LINE);
}

static bool hasLostHisType(const std::string& now) {
    const std::string& before = lineRecord().lastUserType;
    return now == "none" && !before.empty() && before != "none";
}

PackageLineProcessor::PackageLineProcessor(const Ref<VGameEventComponent>& events) : eventComponent(events) {
    listener =
        events->Listen<PackageLineEvents::PackageStateChanged>([this](auto& e) { OnStateChanged(e.ChangeAction); });
}

void PackageLineProcessor::OnDispose() {
    if (eventComponent && listener) eventComponent->RemoveListener(std::exchange(listener, nullptr));
}

// ---- where the line stands ----

bool PackageLineProcessor::IsFinished() {
    auto rule = ruleOfPlayer();
    const bool isSettled = rule && (rule->UserType == *lineRecord().lastUserType || hasLostHisType(rule->UserType));
    return isSettled && *lineRecord().curPackLine == 0;
}

int PackageLineProcessor::GetCurrentPackageLine(bool forceRefresh) {
    VUserIAPData& record = lineRecord();
    if (*record.curPackLine != 0 && !forceRefresh) {
        Log::Info("[PackageLineLogic] old packLine1 :{0}", *record.curPackLine);
        return record.curPackLine;
    }
    auto rule = ruleOfPlayer();
    if (!rule) {
        Log::Error("[PackageLineLogic] GetCurrentState: cant find rule !");
        return 0;
    }
    if (rule->UserType == *record.lastUserType) {
        Log::Info("[PackageLineLogic] old packLine2 :{0} -- userType is :{1}", *record.curPackLine, rule->UserType);
        return record.curPackLine;
    }
    if (hasLostHisType(rule->UserType)) {
        Log::Info("[PackageLineLogic] new packline is none,but old line is not!");
        return 0;
    }
    if (forceRefresh && Current() && Current()->Type != rule->BeginnerPackLine) Current()->OnStateExit();
    record.curPackLine = rule->BeginnerPackLine;
    record.lastUserType = rule->UserType;
    Log::Info("[PackageLineLogic] new PackLine{0} - current userType is :{1}", rule->BeginnerPackLine, rule->UserType);
    Send(GameEvents::DebugSetValue::Create("cur pack line", std::to_string(rule->BeginnerPackLine)));
    return rule->BeginnerPackLine;
}

void PackageLineProcessor::UpdatePackageLine(bool forceRefresh) {
    manager = &PackageLineStateManager::Instance();
    const int id = GetCurrentPackageLine(forceRefresh);
    if (id == 0) Log::Info("[PackageLineLogic] the package line is end,and userType is same");
    if (manager->SetDefaultState(id)) return;
    lineRecord().curPackLine = 0;
    manager->SetDefaultState(0);
}

bool PackageLineProcessor::OnUpdate() {
    if (auto action = std::exchange(_nextMove, std::nullopt))
        OnStateChanged(*action);
    else if (manager)
        manager->Update();
    return false;
}

// A pack may be passed as soon as it is reached. The next one waits for the next tick: a table may form a ring.
void PackageLineProcessor::OnStateChanged(PackageLineAction action) {
    if (_isMoving) {
        _nextMove = action;
        return;
    }
    _isMoving = true;
    engine::guard("PackageLineProcessor", [&] { MoveNext(action); });
    _isMoving = false;
}

void PackageLineProcessor::MoveNext(PackageLineAction action) {
    Log::Info("[PackageLineLogic] OnStateChanged!");
    lineRecord().prePackLine = Current()->Type;
    manager->MoveNext(action);
    if (!Current()) return;
    lineRecord().curPackLine = Current()->Type;
    if (!Current()->IsEndState()) return;
    Log::Info("[PackageLineLogic] a pack line is end,start new one");
    UpdatePackageLine(false);
}

PackageLineProcessor::Product PackageLineProcessor::GetCurrentPackage() {
    if (manager && !Current()) Log::Error("[PackageLineLogic] current package line==null，可能是配置表更改引起");
    return Current() && Current()->IsProductUnlocked() && Current()->IsProductActive() ? Current()->IapEntry : nullptr;
}

void PackageLineProcessor::OnIapFinished(Product bought) {
    Log::Info("[PackageLineLogic] OnIapFinished!");
    if (!Current() || Current()->IsEndState() || Current()->Config->IapId != bought->Id) return;
    Current()->Report("iap");
    lineRecord().packLineCdTime = PhoneTime::Now();
    Log::Info("[PackageLineLogic] OnIapFinished -- Buy -- update packLineCdTime:{0}",
              lineRecord().packLineCdTime->Utc());
}

// ---- showing ----

Ref<VGameDialogBase> PackageLineProcessor::OnTryToPopPackage(VPopCondition condition) {
    Log::Info("[PackageLineLogic] OnTryToPopPackage -- " + NameOf(condition));
    const bool lacksEnergy =
        condition == VPopCondition::m3_fail &&
        VUserData::Current()->energyData->curValue() <= VGameRuntime::GameConfig()->BeginnerPackPopEnergyNum;
    return OnTryToShowPackage(lacksEnergy ? "low_energy" : "level_pop", NameOf(condition), false);
}

Ref<VGameDialogBase> PackageLineProcessor::OnTryToShowPackage(const std::string& slot, const std::string& popSlot,
                                                              bool isManual) {
    Log::Info("[PackageLineLogic] OnTryToShowPackage -- isManul:{0}", isManual);
    Product pack = Current() ? GetCurrentPackage() : nullptr;
    if (!pack) return nullptr;
    if (!isManual) {
        const PhoneTime now = PhoneTime::Now();
        const int pause = VGameRuntime::GameConfig()->BeginnerPackPopCd;
        const PhoneTime next(Preferences.GetInt(BeginnerPackageLineHelper::LAST_SHOW_TIME) + pause);
        if (Clocks::LeftOf(pause, next - now) > 0) return nullptr;
        Preferences.SetInt(BeginnerPackageLineHelper::LAST_SHOW_TIME, now.Number());
        Current()->Report("pop");
    }
    return VMainBeginnerPackDetailDialogBase::Show(pack, slot, popSlot);
}
