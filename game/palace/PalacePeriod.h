// When a season or a chapter is announced, open and over. All times are on the clock of the game's day (UTC+8), in
// which the tables write their dates.
#pragma once
#include "game/runtime/Clocks.h"

class VBasePalaceTimeData;

struct PalacePeriod {
    GameDate notice, start, end;

    // The server's clock; before the login the device's stable one, which no turned date deceives.
    static GameDate Now();

    // A period without a row was over long ago.
    static PalacePeriod OfPalace(int palaceId);
    static PalacePeriod OfChapter(int chapterId, GameDate palaceEnd);
    // Before the login the record knows better than the tables: it has met the server's clock.
    PalacePeriod AsKnownTo(const VBasePalaceTimeData& record) const;

    bool IsAnnounced(GameDate now) const { return notice <= now && now < start; }
    bool IsOpen(GameDate now) const { return start <= now && now < end; }
};
