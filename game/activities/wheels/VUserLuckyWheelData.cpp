#include "game/activities/wheels/VUserLuckyWheelData.h"

#include "engine/data/Codec.h"
#include "game/runtime/GameUtils/Data.h"

static constexpr const char* LUCKY_STATE = "_state";

VUserLuckyWheelData::VUserLuckyWheelData(Ref<VUserData> userData) : SaveRecord(userData) {}

void VUserLuckyWheelData::ToJson(JsonWriter& to) const {
    SaveRecord::ToJson(to);
    engine::writeKey<std::string>(to, LUCKY_STATE, NameOf(_state));
}

void VUserLuckyWheelData::FromJson(const Json& from) {
    std::string name;
    if (engine::readKey(from, LUCKY_STATE, name)) _state = GameUtils::TryParseEnum(name, State::CLOSE);
    SaveRecord::FromJson(from);
}

void VUserLuckyWheelData::Open(int identifier, const List<int>& idList) {
    _id = identifier;
    _wheelIds = idList;
    SwitchWheel(0);
    Reopen();
}

void VUserLuckyWheelData::Reopen() {
    _state = State::OPEN;
    NotifyDataChange();
}

void VUserLuckyWheelData::Close() {
    _state = State::CLOSE;
    NotifyDataChange();
}

bool VUserLuckyWheelData::SwitchWheel(int no) {
    _wheelNo = no;
    NotifyDataChange();
    if (usedUp()) return false;
    const int lastSpin = _currentWheelData.lastUseFreeTime();  // the pause between two spins goes on
    _currentWheelData = VWheelData(_userData, _wheelIds[no]);
    _currentWheelData.SetLastUseFreeTime(lastSpin);
    return true;
}
