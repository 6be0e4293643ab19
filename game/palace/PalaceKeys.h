// Side lines that want keys, and where keys come from.
#pragma once
#include "game/playerdata/AnotherPlayer.h"

namespace VMatch3 {
class VEraseRuntimeData;
}

struct PalaceKeys {
    struct VPalaceExtraLineWrapper {
        int ChapterID = 0, ExtraLineID = 0;
        bool Unlockable = false;  // he has the keys
        int MainlevelIndex = 0, SectionIndex = 0;
    };
    static constexpr bool ImmediatelyOpenSubLineOutsideMap = false;  // the map opens it, and takes the keys
    static bool QuerySubLineOpenableStatus();
    static List<VPalaceExtraLineWrapper> GetAllOpenButLockedExtraLine();
    static List<VPalaceExtraLineWrapper> GetSortedAllOpenButLockedExtraLine();  // first what his keys can open
    static int GetExtraLineTotalKeyNumber();
    static bool ShouldRefreshM3LevelKey();  // he still needs keys
    static int GetRoomDecoratedFurnitureCount() { return GetRoomDecoratedFurnitureID().Count(); }
    static List<int> GetRoomDecoratedFurnitureID();  // groups of his newest room
    static int RefreshRoomTotalKeyCount();
    static void SetTotalKeyInRoom();
    static bool HasRefreshRoomKey();  // new ones may be placed in that room

    // ---- a key that a won level has paid, until it flies to the home's button ----
    static void NoteMainLevelKey() { _isGetMainLevelKey = true; }
    static bool IsGetMainLevelKey() { return _isGetMainLevelKey; }
    static Ref<SceneObject> GetPalaceKeyFlyTarget();
    static bool TryToFlyPalaceKey(const VMatch3::VEraseRuntimeData& runtime);

private:
    static inline PerPlayer<bool> _isGetMainLevelKey = false;
};
