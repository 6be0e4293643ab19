// The rules of the event that pays points for won levels. A run of it follows a row of beat_level: up to five chests,
// each at a number of points. The row's type says how it looks.
#pragma once
#include "engine/core/Callback.h"
#include "game/activities/beatlevel/BeatLevelLook.h"
#include "game/activities/chests/VChestRewardItem.h"
#include "game/tables/VTableManager.h"
#include "game/tables/defs/VTableBeatLevel.h"

class VBeatLevelChestNode;
class VBeatLevelData;
class VGameDialogBase;

class VBeatLevelHelper {
public:
    using Entry = Row<VTableBeatLevel::Entry>;
    using Type = const std::string&;
    static constexpr const char* activityTag = "beat_level";
    static constexpr const char *BEATLEVEL_COMMON = "common", *BEATLEVEL_NEWER = "newer", *BEATLEVEL_FLOWER = "flower",
                                *BEATLEVEL_NEWER_FLOWER = "newer_flower", *BEATLEVEL_FLOWER_FIVE = "flower_five",
                                *BEATLEVEL_FLOWER_RESKIN = "flower_reskin", *BEATLEVEL_COMMON_RESKIN = "common_reskin",
                                *BEATLEVEL_ONETIME_ICE = "onetime_ice";

    // ---- the run ----
    static VBeatLevelData& BeatLevelData();
    static Entry GetCurBeatLevelEntry();
    static bool IsActivityOpen();
    static int GetBeatLevelUniqueId();  // -1: none is open
    static bool IsActivetyOpenAndSame(int uniqueId) { return IsActivityOpen() && GetBeatLevelUniqueId() == uniqueId; }
    static bool IsActivityFirstOpen();
    static int ActivityCountDown();

    struct Begun {  // what a level belongs to
        int run = 0, attempt = 0;
    };

    // ---- its type ----
    static std::string GetBeatLevelType();
    static bool IsBeatLevelTypeEqual(Type a, Type b);  // whatever their case
    static Ptr<const BeatLevelLook> Look() { return BeatLevelLook::Of(GetBeatLevelType()); }
    static bool Is(Type type) { return IsBeatLevelTypeEqual(GetBeatLevelType(), type); }
    static bool IsFlower() { return Is(BEATLEVEL_FLOWER) || Is(BEATLEVEL_NEWER_FLOWER); }
    static bool IsFlowerFive() { return Is(BEATLEVEL_FLOWER_FIVE); }
    static bool IsFlowerReskin() { return Is(BEATLEVEL_FLOWER_RESKIN); }
    static bool IsCommonReskin() { return Is(BEATLEVEL_COMMON_RESKIN); }
    static bool IsOnetimeIce() { return Is(BEATLEVEL_ONETIME_ICE); }
    static bool ShowIcon(Type type);

    // ---- points and chests, which count from 0 ----
    struct Stage {
        int chest, before;  // the points at which the way to this chest begins
        int points, size;   // how many he has on that way, and how many it takes
        bool IsFull() const { return points == size; }
    };
    static Stage StageOf(int points);  // with a chest's last point the way to the next one begins
    static Stage StageOfChest(int chest, int points);
    static int GetBeatLevelTotalCount();
    static int GetBeatLevelIndex(int points);  // of the chest that these points lead to; -1: there is no run
    static bool ReachRewardCount(int chest);
    static int GetBeatLevelChestId(int chest);
    static bool IsFinished();
    static bool HasBeatLevelChestToClaim();  // the last win has ended exactly at one, which is granted

    // ---- where it comes from ----
    static Entry GetBeginnerBeatLevelEntryByBeginnerEventId(int beginnerEventId);
    static Entry GetCurrentBeginnerBeatLevelEntry();
    static Row<VTableEvent::Entry> EventOf(int beatLevelId);  // the first event that brings that run
    static int GetRegressCalenderEventId();  // the event that brings what returning players get; 0: none

    // ---- its bundle and pictures ----
    static std::string GetOtaBundleNameForBeatLevelId(int beatLevelId);
    static std::string FlowerReskinBundleName();
    static std::string FlowerReskinBundlePath() { return "Event/" + FlowerReskinBundleName(); }
    static std::string GetIconPathForBeatLevelId(int beatLevelId);
    static std::string FlowerPicture(const Stage& stage);

    // ---- BeatLevelDialogs.cpp: what it shows. Empty: there is nothing to show ----
    static Ref<VBeatLevelChestNode> ShowBeatLevelNode(const Ref<SceneObject>& root, bool canClick);
    static Ref<VGameDialogBase> ShowBeatLevelOpenDialog(int beatLevelId, Callback<> closed, bool needOpenGameStart);
    static Ref<VGameDialogBase> ForceShowBeatLevelOpenDialog(int beatLevelId);
    static Ref<VGameDialogBase> ShowFlowerHelpDialog();
    static void ShowBeatLevelReward(const Ref<VBeatLevelChestNode>& node, const Callback<>& next);

    // ---- nobody calls these yet ----
    static bool IsEventBeatLevel() { return GetCurBeatLevelEntry() && !Is(BEATLEVEL_NEWER); }
    static Entry GetBeatLevelEntryForNewer();
    static Entry GetBeatLevelEntryForFlower();
    static Ref<SceneObject> ShowBeatLevelTipNode(const Ref<SceneObject>& root);
};
