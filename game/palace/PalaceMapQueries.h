// The places of a chapter's map: how each is shown, what comes after it, and how many levels were won.
#pragma once
#include "game/palace/PalaceLevelNode.h"

namespace Palace {
class IPalaceMap;

// How the map shows a place.
NAMED_ENUM(EPalaceNodeVisibleStatus,
           None,  // a side line that is not in view yet
           Hide, Passed,
           Activated,  // can be played
           Locked,     // in view, not reached
           WaitOpen,   // a side line that wants its keys, or a chest
           Done)       // an open chest
}  // namespace Palace

struct PalaceMapQueries {
    using IndexKey = Palace::NodeIndexKey;

    static constexpr bool LockPassedLevelImmediately = true;          // a level that was just won looks passed at once
    static inline bool LocatePreviousLevelNodeWhenMapLoaded = false;  // only testers set it
    static inline bool LocateLevelNodeWhenSubLineBecomeToVisible = false;  // only testers set it
    static Palace::EPalaceNodeVisibleStatus NodeVisibleStatus(int palaceChapterId, const IndexKey& key);
    // False at the end of a line, where the neighbour is the key itself, and for what is no level: there it is Error.
    static bool TryGetNextLevelNodeIndexKey(int palaceChapterId, const IndexKey& indexKey, IndexKey& next);
    static bool TryGetPreviousLevelNodeIndexKey(int palaceChapterId, const IndexKey& indexKey, IndexKey& previous);
    static bool IsTheEndOfLevelLine(int palaceChapterId, const IndexKey& indexKey, bool& outOfRange);
    static bool IsPastTheEnd(int palaceChapterId, const IndexKey& place);  // behind the last level of its line
    static IndexKey GetChestIndexByMainIndex(const IndexKey& main) { return {main.sectionIndex, -1, -1, 1}; }
    static IndexKey GetChestIndexBySubIndex(const IndexKey& sub) { return {sub.sectionIndex, sub.mainIndex, -1, 1}; }
    static bool MainIndexIsLess(const IndexKey& a, const IndexKey& b);
    static bool SubIndexIsLess(const IndexKey& a, const IndexKey& b);

    // Levels won before the place `index`; without one, before the place where he is.
    static int CalcPassedLevelCount(int palaceChapterId, const std::optional<IndexKey>& index, bool containsSub);
    static int CalcPassedLevelCountAllChapter(int ceiling, bool containsSub);  // counts no further than needed
    struct LevelCount {                                                        // side lines too
        int passed = 0, total = 0;
    };
    static LevelCount GetLevelCountByPalaceChapterId(int id);
    // The chapter counts when it runs, else all that do.
    static bool AnyPassedMainLevel(int palaceChapterId);
    static bool AnyAvailableSubLevel(int palaceChapterId,
                                     const Function<bool(const Palace::PalaceLevelNode&)>& predicate);
    static void ToChapterNonCheck(int palaceChapterId, Ref<Palace::IPalaceMap> map);
};
