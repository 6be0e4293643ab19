// The days on which the game was played, as 20240131.
#pragma once
#include "game/playerdata/PlayerRecord.h"

class VActiveDaysData : public SaveRecord<VActiveDaysData, OfPlayer> {
public:
    using SaveRecord::SaveRecord;
    static constexpr int MaxRecordNum = 180;

    int LastDayInt() const { return _activeDayList.empty() ? 0 : _activeDayList.back(); }
    void AddPayActiveDayList(int localDayInt);
    List<int> GetSelectActiveDayList(int selectDays) const;  // so many of the last ones, sorted
    void ClearData();
    std::string ToString() const;

private:
    SAVED(List<int>, _activeDayList);
    SAVED(int, _totalActiveDays) = 0;
};
