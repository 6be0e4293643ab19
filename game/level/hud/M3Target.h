// A place where a goal of the level is shown: its picture, how many are missing, and a tick when none is.
#pragma once
#include "game/match3/game/VEraseGoal.h"

namespace VMatch3 {
struct M3Target {
    explicit M3Target(const Ref<SceneObject>& root);
    void ShowIcon(VLvTarget target, const List<VLvTarget>& specialPair);
    void ShowMissing(int count);
    void ShowReached();

    Ref<SceneObject> root, iconTemplateRoot, reach;
    Ref<Image> icon;
    Ref<Text> num;
    int displayNum = 0;
    float baseScale = 1;  // of the icon at rest
};
}  // namespace VMatch3
