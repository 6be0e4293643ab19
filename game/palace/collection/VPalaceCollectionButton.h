// The entrance of the collection, on the palace's map and in its rooms. It comes with the first piece, and a dot says
// that a chest waits inside.
#pragma once
#include "game/runtime/VComponentBase.h"

class VPalaceCollectionButton : public VComponentBase {
public:
    void Init();
    CLICK(OnClick);

private:
    ON(PalaceEvents::OpenCollectionChest) { ShowRedPoint(); }
    ON(PalaceEvents::OpenChapterCollectionChest) { ShowRedPoint(); }
    ON(PalaceEvents::CheckCollectionRedPoint) { ShowRedPoint(); }
    ON(PalaceEvents::ShowCollectionEntrance);  // for the first piece; it appears when that flies to it
    ON(PalaceEvents::CollectionEntranceAppearAnim);
    ON(PalaceEvents::CollectionEntranceHintAnim) { PlayAnimation("main_palace_button_hint"); }
    ON(GameEvents::ResourceManagerExPreloadReady) { Init(); }
    void Start() override { Init(); }
    void ShowRedPoint();

    NODE(SceneObject, root, redPoint);
    bool _isFirstShow = false;
};
