// What the queries over the tables remember between calls. What may well be empty is optional: a plain list is made
// anew as long as it is empty.
#pragma once
#include "game/palace/jigsaw/PalaceQuestPackage.h"
#include "game/playerdata/AnotherPlayer.h"
#include "game/tables/defs/VTableBadWords.h"
#include "game/tables/defs/VTablePalaceExtraLine.h"
#include "game/tables/defs/VTableTagCondition.h"
#include "game/tables/queries/Search.h"

template <class K, class V, class F> V& Remember(Dict<K, V>& cache, const K& key, F make) {
    if (auto known = cache.Find(key)) return *known;
    return cache[key] = make();
}

// Where a side line leaves the palace's main line; section and level count from 1.
struct PalaceLinePlace {
    int chapter, section, level;
    bool operator==(const PalaceLinePlace&) const = default;
    size_t Hash() const { return static_cast<size_t>(chapter * 1000000 + section * 1000 + level); }
};

struct QueryCaches {
    struct Fresh {  // dropped when tables are read again
        Dict<std::string, int> _itemTableCache;
        PerPlayer<std::optional<Rows<VTableIapStore>>> _beginnerPackEntries;  // who paid sees another order
        Dict<int, List<std::string>> _albumPhotoMap;
        Rows<VTableFestival> _festivals;
        Dict<std::string, Rows<VTableRoom>> _mapFestivalIdToRoomList;
        Dict<int, Rows<VTableStory>> _eventStoryEntries;
        Rows<VTableStory> _juicesStories;
        std::optional<Dict<PalaceLinePlace, Row<VTablePalaceExtraLine::Entry>>> _palaceSubLines;
        Dict<int, Dict<int, Jigsaw::PalaceQuestPackage>> _jigsawQuests;
        std::optional<Dict<std::string, Row<VTableItem::Entry>>> _boosters, _unlimitedBoosters;
    };
    struct Kept {  // for good: a running game goes on with the rows it began with
        PerPlayer<std::optional<Rows<VTableIapStore>>> _memberCardEntries;
        Rows<VTableDailyQuest> _dailyTasks;
        Rows<VTableStory> _cacheStoryList;  // due in any room, when that was last asked
        Dict<std::string, Rows<VTableTagCondition>> _tagCondsCache;
        std::optional<Rows<VTableBadWords>> _samples;
    };
    static Fresh fresh;
    static Kept kept;
};
