// The screen with the map of a chapter. NOT THERE YET: nobody can enter it.
#pragma once
#include "game/ui/VGameDialogBase.h"

namespace Palace {
struct MainPalaceDialogArgs {
    PalaceEvents::PalaceEnterReason reason{};
    int palaceChapterId = -1;
    std::optional<NodeKey> playedLocator = {}, locator = {};  // the level just played; a place to show
    Callback<> onInitCompleted = {}, onQuit = {};
};
}  // namespace Palace

class MainPalaceDialog : public VGameDialogBase {
public:
    static constexpr bool IsBuilt = false;
    static Routine Show(Palace::MainPalaceDialogArgs /*args*/) { co_return; }
};
