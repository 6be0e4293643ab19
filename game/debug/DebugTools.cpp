#include "game/debug/DebugTools.h"

#include "engine/core/Caught.h"
#include "game/debug/SamplePlayer.h"
#include "game/debug/VAutoRunLogic.h"
#include "game/debug/VCommonDebugDialog.h"
#include "game/debug/VDebugLogger.h"

// Not before: the dialog reads the player's record.
void DebugTools::OpenOnceLoaded(int levelOfSamplePlayer) {
    engine::onLogged = [](const std::string& line) {
        World::Post(loose([line] { VDebugLogger::Instance()->HandleLog(line); }));  // other threads log too
    };
    VEventManager::Instance()->Listen<GameEvents::LoadingFinish>([](auto&) {
        VCommonDebugDialog::Load();
        SceneObject::Make("VAutoRunLogic")->Add<VAutoRunLogic>();
    });
    if (levelOfSamplePlayer <= 0) return;
    // After the login: his home would end the screen that begins it, and without the server there are no events.
    auto beginOnce = [level = levelOfSamplePlayer](auto&) mutable {
        if (const int once = std::exchange(level, 0)) SamplePlayer::BecomeOneAt(once);
    };
    VEventManager::Instance()->Listen<GameEvents::UserDataStableFromServer>(beginOnce);
}
