// A room's blueprint that is drawn over the screen and away again, while the room changes behind it.
#pragma once
#include "game/ui/VGameDialogBase.h"

class VBlueprintTransitionDialog : public VGameDialogBase {
public:
    static void Play(const std::string& picture, Callback<> covered, Callback<> uncovered);

private:
    void PlayClips(Callback<> covered, Callback<> uncovered);

    NODE(Image, bg_0);
};
