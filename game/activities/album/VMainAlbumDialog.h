// The page of the albums. NOT THERE YET: its contents.
#pragma once
#include "game/activities/album/VAlbumProgressRewardNode.h"
#include "game/ui/VGameDialogBase.h"

class VMainAlbumDialog : public VGameDialogBase {
public:
    void Init(const Ref<VAlbumProgressRewardNode>& /*reward*/) {}
};
