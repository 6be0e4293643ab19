// The stories of the palace: which one is due when a season begins or ends, a map is entered, or a level is pressed or
// won.
#pragma once
#include "game/palace/NodeKey.h"
#include "game/story/StoryRows.h"
#include "game/story/VStoryTriggerType.h"

class VPalaceStoryHelper {
public:
    using Node = Palace::NodeKey;
    using Kind = VStoryTriggerType;

    static void ReloadStoryCfg();  // after the tables were read again
    static List<StoryRow> AllStoryCfgs();
    static bool CheckNotReTriggerForType(Kind kind);  // interrupted stories of this kind count as told
    static bool CheckReTriggerForType(Kind kind);     // interrupted stories of this kind are told again

    // ---- those that there are ----
    static StoryRow GetFirstEnterPalaceChapterStoryForId(int palaceId, int chapterId);
    static List<StoryRow> GetNotFirstEnterPalaceChapterStoryForId(int palaceId, int chapterId);
    static List<StoryRow> GetNotFirstEnterPalaceChapterStoryNotPassedForId(int palaceId, int chapterId);
    static StoryRow GetPalaceLevelStory(int palaceId, const Node& nodeKey, Kind kind);
    static bool CheckMatchStoryForNodeKey(const std::string& storyId, Kind kind, const Node& nodeKey);
    static List<StoryRow> GetPalaceEventStory(int palaceId, Kind kind);
    static StoryRow GetPalaceEventStartStory(int palaceId, int chapterId);
    static StoryRow GetPalaceEventEndStory(int palaceId);
    static bool IsPassPalaceStartStory(int palaceId);  // or there is none

    // ---- those that are due ----
    static StoryRow GetUntriggeredPalaceEventStartStory(int chapterId);
    static StoryRow GetUntriggeredPalaceEventEndStory();
    static StoryRow GetUntriggeredEnterPalaceChapterStory(int palaceId, int chapterId, Kind kind, bool isNewChapter);
    static StoryRow GetUntriggeredClickPalaceLevelStory(int palaceId, const Node& nodeKey, Kind kind);
    static StoryRow GetReTriggeredStory(int palaceId, int chapterId);
};
