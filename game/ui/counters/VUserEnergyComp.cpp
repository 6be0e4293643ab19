/*
 * Draws the energy counter from EnergyData. Energy events go through OnEnergyChanged, which syncs
 * the number, to UpdateUi and on to UpdateUiImpl, which sets the hearts, the bar and the
 * countdown. UpdateUi also starts a repeat every half second that keeps the countdown going.
 * OnSyncPause stops it when energy sets off, and the first UpdateUi with nothing left in flight
 * starts it again.
 */
#include "game/ui/counters/VUserEnergyComp.h"

#include "game/playerdata/EnergyData.h"
#include "game/playerdata/FlyingReward.h"
#include "game/playerdata/VEnergyTimeFormatUtils.h"
#include "game/playerdata/VUserData.h"
#include "game/runtime/RepeatAlsoHidden.h"

FLY_TARGET(VUserEnergyComp);

// Null as long as there is no user, so callers have to check.
static Ptr<EnergyData> energyData() {
    Ref<VUserData> user = VUserData::Current();
    return user ? &*user->energyData : nullptr;
}

void VUserEnergyComp::Start() {
    if (energyCurValue) {
        Init();
        Listen<UserDataProps::Energy>([this](auto&) { OnEnergyChanged(); });
        if (_initValue) Sync(energyCurValue, *_initValue);
    }
    Listen<GameEvents::ShowOrHideImportantElementsMask>([this](auto& e) {
        if (!e.isPlusFollow) return;
        isShowPlus = !e.isShow;
        UpdateUi();
    });
    // Init compares events with GetItemType, which is ENERGY here, so unlimited energy needs
    // listeners of its own.
    Listen<GameEvents::UserResSyncPause>([this](auto& e) {
        if (e.type == VItemType::UNLIMITED_ENERGY) OnSyncPause();
    });
    Listen<GameEvents::UserResSyncAnim>([this](auto& e) {
        if (e.type == VItemType::UNLIMITED_ENERGY) OnEnergyChanged();
    });
    UpdateUiImpl();  // also while energy flies to it
    UpdateUi();
}

void VUserEnergyComp::OnClicked() {
    Send<GameEvents::ShowEnergyDialog>();
    Send<GameEvents::CheckMainDialogMenu>();
}

void VUserEnergyComp::OnEnergyChanged() {
    if (auto energy = energyData(); energy && energyCurValue) Sync(energyCurValue, energy->curValue());
    UpdateUi();
}

// The hearts and the countdown stand still until all energy has landed.
void VUserEnergyComp::UpdateUi() {
    using enum VItemType;
    if (FlyingReward::AmountOnTheWay(ENERGY) > 0 || FlyingReward::AmountOnTheWay(UNLIMITED_ENERGY) > 0) return;
    UpdateUiImpl();
    // Each energy event comes by here; the check keeps a second repeat from starting beside the
    // first.
    if (!_refreshing.Running()) _refreshing = RepeatAlsoHidden(this, 0.5, [this] { UpdateUiImpl(); });
}

void VUserEnergyComp::UpdateUiImpl() {
    Ptr<EnergyData> energy = energyData();
    if (!energy) return;
    const bool unlimited = energy->hasUnlimitedEnergy(), full = energy->hasFullEnergy();
    limitedHeartGo->SetActive(!unlimited);
    unlimitedHeartGo->SetActive(unlimited);
    if (energyCurValue) energyCurValue->object->SetActive(!unlimited);
    if (plus) plus->SetActive(!full && !unlimited && isShowPlus);
    // Only above the limit: with a maximum of 5, it is hidden at 5 and shows at 6.
    fullEnergyBar->SetActive(!unlimited && energy->curValue() > energy->MaxEnergy());

    // Unlimited energy counts down even when the hearts are full, as its own time runs out. The
    // countdown and the full sign never show together.
    const bool counting = unlimited || !full;
    imgFull->object->SetActive(!counting);
    cdValue->object->SetActive(counting);
    if (!counting) return;
    if (unlimited)
        VEnergyTimeFormatUtils::UpdateUnlimitedRemainTime(cdValue);
    else
        VEnergyTimeFormatUtils::UpdateHeartCdTime(cdValue);
    // "59:59" has 5 characters and gets 28; "01:00:00" has 8 and gets 22.
    cdValue->fontSize = cdValue->text.size() < 8 ? 28 : 22;  // hours need room
}
