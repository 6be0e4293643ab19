// The way from the album into the palace's collection, once the season is over.
#pragma once
#include "game/activities/album/VAlbumImageNodeBase.h"

class VAlbumImageNodePalaceCollection : public VAlbumImageNodeBase {
public:
    void Init(int palaceChapterId, int pageIndex, bool isPureCollectionEntrance);
    void UpdateUi() override;
    CLICK(OnClick);

private:
    ON(PalaceEvents::OpenCollectionChest) { UpdateTipsDot(); }
    ON(PalaceEvents::OpenChapterCollectionChest) { UpdateTipsDot(); }
    void UpdateTipsDot();
    static void ShowCollectionDialog(int palaceChapterId);
    const char* AnimationName() const override { return "A_scale_appear_alpha_palace_collection_entrance"; }

    NODE(SceneObject, dotTips);
    int PalaceChapterId = -1;               // -1: none
    bool IsPureCollectionEntrance = false;  // nothing else is on its page
};
