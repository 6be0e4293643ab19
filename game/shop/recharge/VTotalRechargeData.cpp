#include "game/shop/recharge/VTotalRechargeData.h"

#include "engine/data/Codec.h"

void VTotalRechargeData::OpenEvent(int periodId, bool isNew) {
    _id = periodId;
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

void VTotalRechargeData::ClearGear() {
    _passGear.clear();
    NotifyDataChange();
}
