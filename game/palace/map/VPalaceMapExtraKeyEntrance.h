// The entrance to the side lines that wait for keys. It is there only while there are some.
#pragma once
#include "game/palace/PalaceLevelNode.h"
#include "game/runtime/VComponentBase.h"

class VPalaceMapExtraKeyEntrance : public VComponentBase {
public:
    static constexpr const char *AnimClipAppear = "main_palace_button_extra_appear",
                                *AnimClipDisappear = "main_palace_button_extra_use_disappear",
                                *AnimClipUse = "main_palace_button_extra_use_nodisappear";

    // Locked side lines of all running chapters: those that the map has not shown yet, or the others.
    static bool QuerySubLineStatus(bool anyNewestSubLine);

    void Init();
    float InScreen(bool anim);  // its seconds; 0 when it is there already
    float OutScreen(bool anim);
    void SetTipStatus(int status);  // above 0: one can be opened; below 0: it finds out
    void PlayUse() { PlayAnimation(AnimClipUse); }
    bool IsInside() const { return _isInside; }

private:
    void Place(bool isInside);
    OPTIONAL_NODE(SceneObject, tip);
    bool _isInside = false;
};
