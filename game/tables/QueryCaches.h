// What the queries over the tables remember between calls. What is optional is made on first use.
#pragma once
#include "game/tables/Tables.h"

// Where a side line leaves the palace's main line; section and level count from 1.
struct PalaceLinePlace {
    int chapter, section, level;
    bool operator==(const PalaceLinePlace&) const = default;
    size_t Hash() const { return static_cast<size_t>(chapter * 1000000 + section * 1000 + level); }
};

struct QueryCaches {
    template <class Table> using Rows = List<Row<typename Table::Entry>>;

    struct Fresh {  // dropped when tables are read again
        Dict<std::string, int> _itemTableCache;
        std::optional<Rows<VTableIapStore>> _beginnerPackEntries;
        Dict<int, List<std::string>> _albumPhotoMap;
        Dict<std::string, int> _photoAlbumMap;
        std::optional<Rows<VTableFestival>> _festivals;
        Dict<std::string, Rows<VTableRoom>> _mapFestivalIdToRoomList;
        Dict<int, Rows<VTableStory>> _eventStoryEntries;
        Rows<VTableStory> _juicesStories;
        std::optional<Dict<PalaceLinePlace, Row<VTablePalaceExtraLine::Entry>>> _palaceSubLines;
        std::optional<Dict<std::string, Row<VTableItem::Entry>>> _boosters, _unlimitedBoosters;
    };
    struct Kept {  // for good: a running game goes on with the rows it began with
        std::optional<Rows<VTableIapStore>> _memberCardEntries;
        std::optional<Rows<VTableDailyQuest>> _dailyTasks;
        Dict<std::string, Rows<VTableTagCondition>> _tagCondsCache;
        Dict<std::string, int> _m3MsgEnumMap, _m3SwapEnumMap;  // columns
        std::optional<List<std::string>> _samples;             // bad words
        List<bool> _isStrict;
    };
    static Fresh fresh;
    static Kept kept;
};
