#include "game/activities/wheels/VUserLuckyWheelData.h"

#include "engine/data/Codec.h"

VUserLuckyWheelData::VUserLuckyWheelData(Ref<VUserData> userData) : SaveRecord(userData) {}

void VUserLuckyWheelData::Open(int identifier, const List<int>& idList) {
    _id = identifier;
    _wheelIds = idList;
    SwitchWheel(0);
    Reopen();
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
