// The page that loads the albums' photos. NOT THERE YET: its contents.
#pragma once
#include "game/activities/album/VAlbumProgressRewardNode.h"
#include "game/ui/VGameDialogBase.h"

class VMainAlbumLoadingDialog : public VGameDialogBase {
public:
    void Init(const Ref<VAlbumProgressRewardNode>& /*reward*/) {}
};
