// A player at home in the first room, with the logics of stories and tutorials, and none of the game's own stories.
#pragma once
#include "game/story/VIntroLogic.h"
#include "game/story/VStoryLogic.h"
#include "tests/game/playerdata/LivePlayer.h"

struct Telling : LivePlayer {
    Telling();

    // Rows as they stand in content/Tables. A story is of no house and starts by no occasion, and a step says one word,
    // unless they say otherwise.
    static void Stories(const std::string& rows);
    static void Steps(const std::string& rows);
    static Row<VTableStory::Entry> OnlyStory();  // of one page; also for other fixtures

    bool Tell(const std::string& storyId);
    static std::string Running();  // the story's id
    static void EnterHome();
    static void TurnPage();  // reads it, and taps

    Ref<VStoryLogic> story;
    Ref<VIntroLogic> intro;
};
