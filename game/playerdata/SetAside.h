// What a new day replaces in a record. The day before may come again, when he flies west or sets a date right, and by
// the device's date alone nobody knows whether the new one has come at all. So he has its quests, and what was there
// before is set aside: a day that comes again goes on where it was, and once the date is certain, the day that it is
// counts.
//
//   SetAside::TakeBack(*this, _earlierDays, &VPicnicData::_begunAt);    SAVED(List<std::string>, _earlierDays);
//   if (!IsNewDay()) return;                                            SAVED(PhoneTime, _begunAt);
//   if (SetAside::Change(*this, _earlierDays, &VPicnicData::_begunAt)) return;
//   ...                                                                 // a day that has never been
#pragma once
#include "game/runtime/Clocks.h"
#include "game/runtime/VTimeUtils.h"

namespace SetAside {
// Of a day that is yet to come: never.
template <class Record> LocalDate DayOf(const Record& one, PhoneTime Record::* whenItBegan) {
    const PhoneTime begun = one.*whenItBegan;
    const bool isYetToCome = begun > PhoneTime::Now() + VTimeUtils::One_Day_Second;
    return isYetToCome ? LocalDate() : LocalDate::Of(begun).Date();
}

template <class Record> LocalDate DayOf(const std::string& day, PhoneTime Record::* whenItBegan) {
    Record record;
    record.FromJsonString(day);
    return DayOf(record, whenItBegan);
}

template <class Record> int PlaceOfToday(const List<std::string>& days, PhoneTime Record::* whenItBegan) {
    for (int place = 0; place < days.Count(); ++place)
        if (DayOf(days[place], whenItBegan) == LocalDate::Now().Date()) return place;
    return -1;
}

// Sets the day that ends aside. Whether the one that comes was there, and goes on.
template <class Record> bool Change(Record& record, List<std::string>& place, PhoneTime Record::* whenItBegan) {
    List<std::string> days = std::exchange(place, {});  // or each would hold all before it
    const std::string ending = record.ToJsonString();
    const int today = PlaceOfToday(days, whenItBegan);
    if (today >= 0) {
        record.FromJsonString(days[today]);
        days.erase(days.begin() + today);
    }
    days.push_back(ending);
    constexpr int atMost = 7;
    if (Clocks::IsDeviceDateRight())
        std::erase_if(days, [yesterday = LocalDate::Now().Date().AddDays(-1), whenItBegan](const std::string& day) {
            return DayOf(day, whenItBegan) < yesterday;
        });
    else if (days.Count() > atMost)
        days.erase(days.begin() + 1);  // the first was certain, the last are likely
    place = std::move(days);
    return today >= 0;
}

// The last of the days that have come, and of one that has begun twice the first. Whether another one is back.
template <class Record> bool TakeBack(Record& record, List<std::string>& place, PhoneTime Record::* whenItBegan) {
    if (place.empty() || !Clocks::IsDeviceDateRight()) return false;
    const PhoneTime now = PhoneTime::Now();
    const auto rank = [=](const Record& one) {
        const LocalDate day = DayOf(one, whenItBegan);
        return std::pair(day > LocalDate::Of(now) ? LocalDate() : day, now - one.*whenItBegan);
    };
    auto last = rank(record);
    int found = -1;
    for (int day = 0; day < place.Count(); ++day) {
        Record earlier;
        earlier.FromJsonString(place[day]);
        if (rank(earlier).first == LocalDate() || rank(earlier) <= last) continue;
        last = rank(earlier);
        found = day;
    }
    if (found < 0) return false;
    List<std::string> days = std::exchange(place, {});
    const std::string back = std::exchange(days[found], record.ToJsonString());
    record.FromJsonString(back);
    place = std::move(days);
    return true;
}
}  // namespace SetAside
