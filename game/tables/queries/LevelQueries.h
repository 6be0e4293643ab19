// What a level plays: its pages, and the tutorials around and inside it.
#pragma once
#include "game/match3/game/PlayTypes.h"
#include "game/tables/defs/VTableLevelIntro.h"
#include "game/tables/defs/VTableM3Help.h"
#include "game/tables/queries/Search.h"

namespace VMatch3 {
struct VEraseMapData;
}

struct LevelQueries {
    using Page = Shared<VMatch3::VEraseMapData>;

    // ---- files; the main levels of some players are replaced, and a replacement that is taken is used up ----
    static std::string GetLevelFile(VMatch3::VGameMode mode, int level);
    static Set<std::string> GetUsedBreakLevels(const Dict<int, int>& replaceGroup);
    static Page LoadEraseMap(const std::string& fileName);  // null when it is missing or damaged
    static Page LoadOneMap(const std::string& fileName) { return LoadEraseMap(fileName); }
    // Tutorial pages, then the page that `fileName` names. None for a level that does not exist.
    static List<Page> LoadLevelMapDatas(int level, std::string& fileName);
    // Whether the element can fall on the level.
    static bool CheckLevelMapOwnedTargetElement(int level, const std::string& element);

    static int GetMaxLevel() { return VTableManager::GetM3Level().entries.Count(); }
    static bool IfPassEndLevel();

    // ---- tutorials of the player's test group ----
    static int GetLevelForLevelIntro(Row<VTableLevelIntro::Entry> intro, int group);  // -1 for an unknown group
    static Row<VTableLevelIntro::Entry> GetLevelIntro(int level, bool inGame);
    static bool HasInM3LevelIntro(int level);  // also counts those of extra levels and of the palace
    static Row<VTableLevelIntro::Entry> GetPalaceLevelIntro(int palaceId, int chapterId, int level);
    static Row<VTableLevelIntro::Entry> GetExtraLevelIntro(int level);
    static bool NeedIntroBoosterShuffle(int level);  // the level teaches that booster on a page of its own

    // ---- columns of the board's rules; -1 for a name that has none ----
    static int GetMsgEnumByString(const std::string& message);
    static int GetSwapEnumByString(const std::string& group);

    static Row<VTableM3Help::Entry> GetHelpEntry(const std::string& group);
    static std::string TranslateLevelCompAniType(const std::string& animation);  // ending of the vehicle's sounds
};
