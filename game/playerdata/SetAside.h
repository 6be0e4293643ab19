// What a new day replaces in a record. By the device's date alone nobody knows whether that day has come: the player
// has its quests all the same, and what was there before is set aside. It is back once that date turns out to be wrong.
//
//   SetAside::TakeBack(*this, _setAside, &VPicnicData::_begunAt);       SAVED(std::optional<std::string>, _setAside);
//   if (!IsNewDay()) return;                                            SAVED(int, _begunAt) = 0;
//   SetAside::Keep(*this, _setAside);
//   ...
#pragma once
#include "game/runtime/Clocks.h"
#include "game/runtime/VTimeUtils.h"

namespace SetAside {
template <class Record> void Keep(const Record& record, std::optional<std::string>& place) {
    if (!place && !Clocks::IsDeviceDateRight()) place = record.ToJsonString();
}

// Whether it is back.
template <class Record>
bool TakeBack(Record& record, std::optional<std::string>& place, int Record::* secondWhenItBegan) {
    if (!place || !Clocks::IsDeviceDateRight()) return false;
    const std::string kept = *std::exchange(place, std::nullopt);
    Record before;
    before.FromJsonString(kept);
    const int begun = record.*secondWhenItBegan;
    const bool isYetToCome = begun > Clock::Utc().Unix() + VTimeUtils::One_Day_Second;
    auto dayOf = [](int second) { return VTimeUtils::TimeStampToLocalTime(second).Date(); };
    const bool wasWrong = isYetToCome || dayOf(begun) <= dayOf(before.*secondWhenItBegan);  // no day begins twice
    if (wasWrong) record.FromJsonString(kept);
    return wasWrong;
}
}  // namespace SetAside
