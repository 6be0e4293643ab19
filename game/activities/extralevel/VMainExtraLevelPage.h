// A picture to which each level won adds something. A pencil draws it, from one side to the other.
#pragma once
#include "game/runtime/VComponentBase.h"

class VMainExtraLevelPage : public VComponentBase {
public:
    void ShowPages(int levelIndex);  // of the levels that were won
    Routine Draw(int levelIndex);    // the newest of them
    Routine Fade();                  // all is lost

private:
    static constexpr float PENCIL_SECONDS = 1.25f;
    NODES(Image, pageImages);
    NODE(SceneObject, pencilCom);
    PROP(std::string, drawCommonAudioName) = "extra_level_draw";
    PROP(std::string, drawFinishAudioName) = "ui_weekly_level_completed";
};
