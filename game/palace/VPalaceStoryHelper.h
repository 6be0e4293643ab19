// The stories of the palace. NOT THERE YET.
#pragma once
#include "game/palace/NodeKey.h"
#include "game/story/StoryRows.h"

class VPalaceStoryHelper {
public:
    static void ReloadStoryCfg() {}  // after the tables were read again
    static List<StoryRow> AllStoryCfgs() { return {}; }
    static StoryRow GetPalaceEventStartStory(int /*palaceId*/, int /*chapterId*/) { return nullptr; }
    static StoryRow GetUntriggeredPalaceEventStartStory(int /*chapterId*/) { return nullptr; }
    static StoryRow GetUntriggeredPalaceEventEndStory() { return nullptr; }
    static StoryRow GetUntriggeredEnterPalaceChapterStory(int /*palaceId*/, int /*chapterId*/,
                                                          VStoryTriggerType /*kind*/, bool /*isNewChapter*/) {
        return nullptr;
    }
    static StoryRow GetUntriggeredClickPalaceLevelStory(int /*palaceId*/, const Palace::NodeKey& /*node*/,
                                                        VStoryTriggerType /*kind*/) {
        return nullptr;
    }
    static StoryRow GetReTriggeredStory(int /*palaceId*/, int /*chapterId*/) { return nullptr; }
};
