// Rules of single rows: which pictures and frames a player may see, and what tournaments give.
#pragma once
#include "game/runtime/Clocks.h"
#include "game/tables/queries/Search.h"

class VTableEntryUtils {
    using Tournament = Row<VTableTournament::Entry>;

public:
    // For head pictures and their frames. Those of a festival or battle pass are shown while it runs.
    template <class Entry> static bool IsDefaultType(Row<Entry> row) { return row && row->IsDefault == 1; }
    template <class Entry> static void GetDisplayTime(Row<Entry> row, GameDate& start, GameDate& end) {
        displayTime(row ? row->Type : "", row ? row->TypeParam : "", start, end);
    }
    template <class Entry> static bool IsInDisplay(Row<Entry> row) {
        GameDate start, end, now = GameDate::Now();
        GetDisplayTime(row, start, end);
        return start <= now && now <= end;
    }
    template <class Entry> static bool IsUnlock(Row<Entry> row) { return row && hasLevel(row->UnlockLevel); }
    static bool IsPreGet(Row<VTableHeadFrame::Entry> frame);  // the player has the frame that must come before

    // Chests by rank; a cell may name several.
    static List<int> GetChestListByIndex(Tournament row, int index);
    static int GetChestByIndexAndChestIndex(Tournament row, int index, int chestIndex, bool lastForMore);  // -1: none
    static int GetOneChestByIndex(Tournament row, int index) {
        return GetChestByIndexAndChestIndex(row, index, 0, false);
    }

private:
    static void displayTime(const std::string& type, const std::string& param, GameDate& start, GameDate& end);
    static bool hasLevel(int level);
};
