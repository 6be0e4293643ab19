// What a new day replaces in a record. That day may come again: he flies west, or sets a date right that was wrong. So
// it is set aside, and goes on where it was. Whatever the clock does, a day's rewards come once.
//
//   LocalDate VPicnicData::Day() const;                                 SAVED(List<std::string>, _earlierDays);
//   if (Day() == LocalDate::Now().Date()) return;
//   if (SetAside::Change(*this, _earlierDays, &VPicnicData::Day)) return;
//   ...                                                                 // a day that has never been
#pragma once
#include "game/runtime/Clocks.h"

namespace SetAside {
template <class Record> using DayOf = LocalDate (Record::*)() const;

template <class Record> Record Read(const std::string& day) {
    Record record;
    record.FromJsonString(day);
    return record;
}

template <class Record> int PlaceOfToday(const List<std::string>& days, DayOf<Record> dayOf) {
    for (int place = 0; place < days.Count(); ++place)
        if ((Read<Record>(days[place]).*dayOf)() == LocalDate::Now().Date()) return place;
    return -1;
}

// Sets the day that ends aside. True when today was set aside before: the record then goes on with it.
template <class Record> bool Change(Record& record, List<std::string>& earlierDays, DayOf<Record> dayOf) {
    List<std::string> days = std::exchange(earlierDays, {});  // or each would hold all before it
    const std::string ending = record.ToJsonString();
    const int today = PlaceOfToday(days, dayOf);
    if (today >= 0) {
        record.FromJsonString(days[today]);
        days.erase(days.begin() + today);
    }
    days.push_back(ending);
    constexpr int atMost = 7;
    if (days.Count() > atMost) days.erase(days.begin());
    earlierDays = std::move(days);
    return today >= 0;
}
}  // namespace SetAside
