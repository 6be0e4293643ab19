#include "game/activities/wheels/VGiftWheelData.h"

#include "engine/data/Codec.h"

VGiftWheelData::VGiftWheelData(Ref<VUserData> userData) : SaveRecord(userData) {}

// Spins that he has bought and not used go on to the next wheel.
void VGiftWheelData::Open(int eventUniqueId, int tableId, int wheelId) {
    const int bought = _wheelData.LeftFreeTimes();
    _eventUniqueId = eventUniqueId;
    _tableId = tableId;
    _totalPurchaseDollar = _convertPurchaseDollar = 0;
    _wheelData = VWheelData(_userData, wheelId);
    if (bought > 0) _wheelData.SetLeftFreeTimes(_wheelData.LeftFreeTimes() + bought);
    Reopen();
}

int VGiftWheelData::YuanPerSpin() const {
    auto row = _wheelData.WheelCfg();
    return row ? row->GiftWheelPurchase : 0;
}

bool VGiftWheelData::RecordPurchaseDollar(int price) {
    const int perSpin = YuanPerSpin();
    _totalPurchaseDollar += price;
    const int spins = perSpin > 0 ? YuanTowardsNext() / perSpin : 0;
    _convertPurchaseDollar += spins * perSpin;
    NotifyDataChange();
    if (spins < 1) return false;
    _wheelData.SetLeftFreeTimes(_wheelData.LeftFreeTimes() + spins);
    return true;
}
