// What a new day replaces in a record. By the device's date alone nobody knows whether that day has come: the player
// has its quests all the same, and each day that was there before is set aside. Once the date is certain, the day that
// it is counts.
//
//   SetAside::TakeBack(*this, _earlierDays, &VPicnicData::_begunAt);    SAVED(List<std::string>, _earlierDays);
//   if (!IsNewDay()) return;                                            SAVED(PhoneTime, _begunAt);
//   SetAside::Keep(*this, _earlierDays);
//   ...
#pragma once
#include "game/runtime/Clocks.h"
#include "game/runtime/VTimeUtils.h"

namespace SetAside {
template <class Record> void Keep(Record& record, List<std::string>& place) {
    if (Clocks::IsDeviceDateRight()) return;
    List<std::string> days = std::exchange(place, {});  // or each would hold all before it
    days.push_back(record.ToJsonString());
    constexpr int atMost = 7;
    if (days.Count() > atMost) days.erase(days.begin() + 1);  // the first was certain, the last are likely
    place = std::move(days);
}

// Whether it is back.
template <class Record> bool TakeBack(Record& record, List<std::string>& place, PhoneTime Record::* whenItBegan) {
    if (place.empty() || !Clocks::IsDeviceDateRight()) return false;
    const List<std::string> days = std::exchange(place, {});
    auto dayOf = [whenItBegan](const Record& one) {
        const PhoneTime begun = one.*whenItBegan;
        const bool isYetToCome = begun > PhoneTime::Now() + VTimeUtils::One_Day_Second;
        return isYetToCome ? LocalDate() : LocalDate::Of(begun).Date();
    };
    LocalDate latest = dayOf(record);
    std::string todays;
    for (int day = days.Count() - 1; day >= 0; --day) {
        Record earlier;
        earlier.FromJsonString(days[day]);
        if (dayOf(earlier) < latest) continue;  // of a day that has begun twice the first one counts
        latest = dayOf(earlier);
        todays = days[day];
    }
    if (!todays.empty()) record.FromJsonString(todays);
    return !todays.empty();
}
}  // namespace SetAside
