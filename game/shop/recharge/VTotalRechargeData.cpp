#include "game/shop/recharge/VTotalRechargeData.h"

#include "engine/data/Codec.h"

void VTotalRechargeData::OpenEvent(int periodId, int rechargeId, bool isNew) {
    if (isNew) {
        _idBefore = _id;
        _rechargeIdBefore = _rechargeId;
        _chargeNumBefore = std::exchange(_chargeNum, 0);
        _passGear.clear();
    }
    _id = periodId;
    _rechargeId = rechargeId;
    _state = NameOf(EventState::OPEN);
    _isNew = isNew;
    NotifyDataChange();
}

void VTotalRechargeData::CloseEvent() {
    _state = NameOf(EventState::CLOSE);
    NotifyDataChange();
}

void VTotalRechargeData::AddCharge(float amount) {
    _chargeNum += amount;
    NotifyDataChange();
}

void VTotalRechargeData::AddToPeriodBefore(float amount) {
    const float before = std::exchange(_chargeNumBefore, _chargeNumBefore + amount);
    auto recharge = VTableManager::GetTotalRechargeByID(_rechargeIdBefore);
    for (int gear = 0; recharge && gear < recharge->GearCount; ++gear) {
        const auto needed = static_cast<float>(recharge->Gear[gear]);
        if (before < needed && needed <= _chargeNumBefore) _owedChests.push_back(recharge->ChestId[gear]);
    }
    NotifyDataChange();
}

void VTotalRechargeData::ClaimGear(int gearIndex) {
    _passGear.push_back(gearIndex);
    NotifyDataChange();
}

void VTotalRechargeData::OweChest(int chestId) {
    _owedChests.push_back(chestId);
    NotifyDataChange();
}

List<int> VTotalRechargeData::TakeOwedChests() {
    NotifyDataChange();
    return std::exchange(_owedChests, {});
}

void VTotalRechargeData::ClearGear() {
    _passGear.clear();
    NotifyDataChange();
}
