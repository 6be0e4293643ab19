// What a festival's Room2UnlockType says about the second room of its house.
#pragma once

namespace SecondRoomOpens {
enum { AtOnce, DayAfterFirstRoom, HoursAfterStart };
}
