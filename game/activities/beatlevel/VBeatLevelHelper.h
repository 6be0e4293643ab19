// The event that wants levels won in a row. NOT THERE YET: it never opens.
#pragma once
#include "engine/core/Callback.h"
#include "game/activities/beatlevel/VBeatLevelChestNode.h"

class VBeatLevelHelper {
public:
    static bool IsFinished() { return false; }
    static bool IsOnetimeIce() { return false; }
    static inline bool showReward = false, hasChestToClaim = false;
    static bool HasBeatLevelChestToClaim() { return hasChestToClaim; }
    static int GetBeatLevelTotalCount() { return -1; }
    static Ref<VBeatLevelChestNode> ShowBeatLevelNode(const Ref<SceneObject>& parent, bool /*clickable*/) {
        return SceneObject::Make("BeatLevel", parent)->Add<VBeatLevelChestNode>();
    }
    static void ShowBeatLevelReward(const Ref<VBeatLevelChestNode>&, const Callback<>& next) { next(); }
    static void ShowRegressDialog(const Callback<>& next) { next(); }  // the one that opened for a returning player
    static bool IsActivityOpen() { return false; }
    static int GetBeatLevelUniqueId() { return -1; }
};
