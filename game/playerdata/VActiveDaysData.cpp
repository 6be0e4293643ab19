#include "game/playerdata/VActiveDaysData.h"

#include "game/playerdata/VUserData.h"

void VActiveDaysData::AddPayActiveDayList(int localDayInt) {
    if (_activeDayList.Contains(localDayInt)) return;
    int before = LastDayInt();
    if (_activeDayList.Count() >= MaxRecordNum) _activeDayList.RemoveAt(0);
    _activeDayList.push_back(localDayInt);
    ++_totalActiveDays;
    Log::Info(
        "ActiveDays  AddPayActiveDayList prevLastDayInt:{0} MaxRecordNum:{1}  curLastDayInt:{2} _totalActiveDays:{3}",
        before, MaxRecordNum, LastDayInt(), _totalActiveDays);
    NotifyDataChange();
}

List<int> VActiveDaysData::GetSelectActiveDayList(int selectDays) const {
    int count = std::clamp(selectDays, 0, _activeDayList.Count());
    List<int> days(_activeDayList.end() - count, _activeDayList.end());
    std::sort(days.begin(), days.end());
    return days;
}

void VActiveDaysData::ClearData() {
    _activeDayList.clear();
    _totalActiveDays = 0;
    NotifyDataChange();
}

std::string VActiveDaysData::ToString() const {
    std::string days;
    for (int day : _activeDayList) days += std::to_string(day) + ",";
    return Format("activeDaysData: {0} lastDayInt:{1} count:{2} totalActiveDays:{3}", days, LastDayInt(),
                  _activeDayList.Count(), _totalActiveDays);
}
