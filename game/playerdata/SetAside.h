// What a new day replaces in a record. By the device's date alone nobody knows whether that day has come: the player
// has its quests all the same, and each day that was there before is set aside. One that comes again goes on where it
// was, and once the date is certain, the day that it is counts.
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

template <class Record> int PlaceOfToday(const List<std::string>& days, PhoneTime Record::* whenItBegan) {
    for (int place = 0; place < days.Count(); ++place) {
        Record day;
        day.FromJsonString(days[place]);
        if (DayOf(day, whenItBegan) == LocalDate::Now().Date()) return place;
    }
    return -1;
}

// Sets the day that ends aside. Whether the one that comes was there, and goes on.
template <class Record> bool Change(Record& record, List<std::string>& place, PhoneTime Record::* whenItBegan) {
    if (Clocks::IsDeviceDateRight()) return false;
    List<std::string> days = std::exchange(place, {});  // or each would hold all before it
    const std::string ending = record.ToJsonString();
    const int today = PlaceOfToday(days, whenItBegan);
    if (today >= 0) {
        record.FromJsonString(days[today]);
        days.erase(days.begin() + today);
    }
    days.push_back(ending);
    constexpr int atMost = 7;
    if (days.Count() > atMost) days.erase(days.begin() + 1);  // the first was certain, the last are likely
    place = std::move(days);
    return today >= 0;
}

// Whether it is back.
template <class Record> bool TakeBack(Record& record, List<std::string>& place, PhoneTime Record::* whenItBegan) {
    if (place.empty() || !Clocks::IsDeviceDateRight()) return false;
    const List<std::string> days = std::exchange(place, {});
    LocalDate latest = DayOf(record, whenItBegan);
    std::string todays;
    for (int day = days.Count() - 1; day >= 0; --day) {
        Record earlier;
        earlier.FromJsonString(days[day]);
        if (DayOf(earlier, whenItBegan) < latest) continue;  // of a day that has begun twice the first one counts
        latest = DayOf(earlier, whenItBegan);
        todays = days[day];
    }
    if (!todays.empty()) record.FromJsonString(todays);
    return !todays.empty();
}
}  // namespace SetAside
