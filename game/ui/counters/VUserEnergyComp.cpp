#include "game/ui/counters/VUserEnergyComp.h"

#include "game/playerdata/EnergyData.h"
#include "game/playerdata/VEnergyTimeFormatUtils.h"
#include "game/playerdata/VUserData.h"
#include "game/runtime/RepeatAlsoHidden.h"

FLY_TARGET(VUserEnergyComp);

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
        UpdateUiImpl();
    });
    Listen<GameEvents::UserResSyncPause>([this](auto& e) {
        if (e.type == VItemType::UNLIMITED_ENERGY) _syncUnlimitedPaused = true;
    });
    Listen<GameEvents::UserResSyncAnim>([this](auto& e) {
        if (e.type != VItemType::UNLIMITED_ENERGY) return;
        _syncUnlimitedPaused = false;
        OnEnergyChanged();
    });
    UpdateUi();
}

void VUserEnergyComp::OnClicked() {
    Send<GameEvents::ShowEnergyDialog>();
    Send<GameEvents::CheckMainDialogMenu>();
}

void VUserEnergyComp::OnSyncPause() {
    _refreshing.Stop();
    VUserResLabel::OnSyncPause();
}

void VUserEnergyComp::OnEnergyChanged() {
    if (auto energy = energyData(); energy && energyCurValue) Sync(energyCurValue, energy->curValue());
    UpdateUi();
}

void VUserEnergyComp::UpdateUi() {
    auto refresh = [this] {
        if (!_isHeldBack) UpdateUiImpl();
    };
    refresh();
    if (!_refreshing.Running()) _refreshing = RepeatAlsoHidden(this, 0.5, refresh);
}

void VUserEnergyComp::UpdateUiImpl() {
    Ptr<EnergyData> energy = energyData();
    if (_syncUnlimitedPaused || !energy) return;
    const bool unlimited = energy->hasUnlimitedEnergy(), full = energy->hasFullEnergy();
    limitedHeartGo->SetActive(!unlimited);
    unlimitedHeartGo->SetActive(unlimited);
    if (energyCurValue) energyCurValue->object->SetActive(!unlimited);
    if (plus) plus->SetActive(!full && !unlimited && isShowPlus);
    fullEnergyBar->SetActive(!unlimited && energy->curValue() > energy->MaxEnergy());

    const bool counting = unlimited || !full;
    imgFull->object->SetActive(!counting);
    cdValue->object->SetActive(counting);
    if (!counting) return;
    if (unlimited)
        VEnergyTimeFormatUtils::UpdateUnlimitedRemainTime(cdValue);
    else
        VEnergyTimeFormatUtils::UpdateHeartCdTime(cdValue);
    cdValue->fontSize = cdValue->text.size() < 8 ? 28 : 22;
}
