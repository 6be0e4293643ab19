// Which tutorials the player has seen. NOT THERE YET: all of them.
#pragma once
#include "game/story/StoryTypes.h"

class VIntroManager {
public:
    static bool IsGroupFinished(VIntroGroup) { return true; }
    static bool IsGroupNormalGroup(VIntroGroup group) { return static_cast<int>(group) < 1000; }
    static bool IsGroupTriggerGroup(VIntroGroup group) { return static_cast<int>(group) / 1000 == 1; }
    static bool IsLevelFte(VIntroGroup group) {
        int id = static_cast<int>(group);
        return id >= 7000 && id <= 7006 && group != VIntroGroup::IntroPreM3LevelIntro;
    }
    static List<VIntroGroup> GetTriggerGroups(VIntroGroup) { return {}; }
    static std::string IntroTemplateByGroup(VIntroGroup) { return {}; }
};
