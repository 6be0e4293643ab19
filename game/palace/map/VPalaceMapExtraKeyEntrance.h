// The entrance to the side lines that wait for keys. It is there only while there are some.
#pragma once
#include "game/palace/PalaceLevelNode.h"
#include "game/runtime/VComponentBase.h"

class VPalaceMapExtraKeyEntrance : public VComponentBase {
public:
    static constexpr const char *AnimClipAppear = "main_palace_button_extra_appear",
                                *AnimClipDisappear = "main_palace_button_extra_use_disappear",
                                *AnimClipUse = "main_palace_button_extra_use_nodisappear";

    static bool QuerySubLineStatus();  // a running chapter has a locked side line, and its map has shown that

    void Init();
    void InScreen();
    void OutScreen();
    void SetTipStatus();  // shows whether the keys suffice for a side line
    void PlayUse() { PlayAnimation(AnimClipUse); }

private:
    void Place(bool isInside);
    OPTIONAL_NODE(SceneObject, tip);
    bool _isInside = false;
};
