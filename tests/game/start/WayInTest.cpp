#include "engine/scene/Application.h"
#include "game/ui/VUIManager.h"
#include "tests/game/shell/ComingHome.h"

struct WayIn : ComingHome {
    // The frames follow each other as in a window.
    static double SecondsUntilHome() {
        const double begun = Clock::realTime;
        while (Clock::realTime < begun + 30) {
            World::Frame(1. / Application::targetFrameRate);
            if (VUIManager::HasLoginUI() || !VUIManager::GetTop()) continue;
            if (VUIManager::FindDialogByName("Main_Dialog")) break;
        }
        return Clock::realTime - begun;
    }
};

TEST_F(WayIn, AReturningPlayerIsSoonAtHome) {
    PlayUntil(12);
    Launch();
    EXPECT_LT(SecondsUntilHome(), 5);
}
