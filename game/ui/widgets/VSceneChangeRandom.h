// Shows one of its pictures during a fade, and none again before all were seen. No screen has one yet.
#pragma once
#include "game/ui/widgets/VSceneChangeBase.h"

class VSceneChangeRandom : public VSceneChangeBase {
public:
    void Init(VScreenFadeType fadeType) override;

    NODE(Image, randomImg);
    PROP(List<std::string>, spriteList);
    PROP(bool, isNativeSize) = false;

private:
    static inline List<int> recordIndexList;  // of the pictures that were seen; all fades share it, whatever they show
};
