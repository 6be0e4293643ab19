#include "game/shop/recharge/VTotalRechargeData.h"

#include "engine/data/Codec.h"

void VTotalRechargeData::OpenEvent(int periodId, int rechargeId, bool isNew) {
    _id = periodId;
    _rechargeId = rechargeId;
    _state = NameOf(EventState::OPEN);
    _isNew = isNew;
    if (isNew) {
        _chargeNum = 0;
        _passGear.clear();
    }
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
