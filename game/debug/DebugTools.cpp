#include "game/debug/DebugTools.h"

#include "game/debug/VCommonDebugDialog.h"

// Not before: the dialog reads the player's record.
void DebugTools::OpenOnceLoaded() {
    VEventManager::Instance()->Listen<GameEvents::LoadingFinish>([](auto&) { VCommonDebugDialog::Load(); });
}
