// Covers the album until the places for photos on its first spread have appeared.
#pragma once
#include "game/activities/album/VAlbumProgressRewardNode.h"
#include "game/ui/VGameDialogBase.h"

class VMainAlbumLoadingDialog : public VGameDialogBase {
public:
    void Init(const Ref<VAlbumProgressRewardNode>& reward);

private:
    ON(GameEvents::LoadImageNumbers, e);
    ON(GameEvents::LoadImageCompleted) {
        ++_loadCount;
        EndWhenLoaded();
    }
    ON(GameEvents::CloseAlbumDialog) { LoadCompleted(); }
    void EndWhenLoaded();
    void LoadCompleted();

    int _loadCount = 0, _loadAll = -1;  // -1: nobody has said yet
    bool _isOver = false;
};
