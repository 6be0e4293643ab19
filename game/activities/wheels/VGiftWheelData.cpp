#include "game/activities/wheels/VGiftWheelData.h"

#include "engine/data/Codec.h"
#include "game/runtime/GameUtils/Data.h"

static constexpr const char* GIFT_STATE = "_state";

VGiftWheelData::VGiftWheelData(Ref<VUserData> userData) : SaveRecord(userData) {}

void VGiftWheelData::ToJson(JsonWriter& to) const {
    SaveRecord::ToJson(to);
    engine::writeKey<std::string>(to, GIFT_STATE, NameOf(_state));
}

void VGiftWheelData::FromJson(const Json& from) {
    std::string name;
    if (engine::readKey(from, GIFT_STATE, name)) _state = GameUtils::TryParseEnum(name, State::CLOSE);
    SaveRecord::FromJson(from);
}

void VGiftWheelData::Open(int eventUniqueId, int tableId, int wheelId) {
    _eventUniqueId = eventUniqueId;
    _tableId = tableId;
    _totalPurchaseDollar = _convertPurchaseDollar = 0;
    _wheelData = VWheelData(_userData, wheelId);
    Reopen();
}

void VGiftWheelData::Reopen() {
    _state = State::OPEN;
    NotifyDataChange();
}

void VGiftWheelData::Close() {
    _state = State::CLOSE;
    NotifyDataChange();
}

int VGiftWheelData::DollarsPerSpin() const {
    auto row = _wheelData.WheelCfg();
    return row ? row->GiftWheelPurchase : 0;
}

bool VGiftWheelData::RecordPurchaseDollar(int price) {
    const int perSpin = DollarsPerSpin();
    _totalPurchaseDollar += price;
    const int spins = perSpin > 0 ? DollarsTowardsNext() / perSpin : 0;
    _convertPurchaseDollar += spins * perSpin;
    NotifyDataChange();
    if (spins < 1) return false;
    _wheelData.SetLeftFreeTimes(_wheelData.LeftFreeTimes() + spins);
    return true;
}
