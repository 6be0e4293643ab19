// In the real game: from the home screen through his next level, and back.
#pragma once
#include "tests/game/level/LiveLevel.h"

inline void WinFromHome(const Action& lookAtResult = {}) {
    Send(GameEvents::EraseDirectlyStart::Create(VUserData::Current()->GetLevel()));
    ASSERT_TRUE(LiveLevel::RunUntil(LiveLevel::IsPlayable)) << VUIManager::DumpUIStack();
    LiveLevel::ReachGoal();
    ASSERT_TRUE(LiveLevel::WaitFor("Game_Level_Complete_Dialog")) << VUIManager::DumpUIStack();
    World::Run(1);
    if (lookAtResult) lookAtResult();
    LiveLevel::Tap("OnContinue");
    ASSERT_TRUE(LiveLevel::RunUntil([] {
        return !LiveLevel::Controller() && VUIManager::FindDialogByName("Main_Dialog");
    })) << VUIManager::DumpUIStack();
}
