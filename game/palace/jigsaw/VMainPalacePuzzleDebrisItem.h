// A piece that is not laid yet: it covers its part of the picture, and says what it costs. A tap lays it.
#pragma once
#include "game/runtime/VComponentBase.h"

class VMainPalacePuzzleDebrisItem : public VComponentBase {
public:
    void Init(int debrisIndex);
    CLICK(OnClick);

private:
    ON(JigsawEvents::RefreshPuzzleDebrisItem) { Init(_debrisIndex); }
    ON(JigsawEvents::AddPuzzleDebrisItem, e);
    bool CheckNeedPlayAddAnim(int count) const;  // he can pay for it only since `count` more came

    NODE(SceneObject, goLock, goUnlock);
    NODE(Text, txtProgress);
    int _debrisIndex = -1;
};
