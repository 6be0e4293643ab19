// How full the open album is, and the chest for a full one.
#pragma once
#include "game/activities/chests/VChestRewardItem.h"
#include "game/ui/rewards/VSimpleRewardBubble.h"

class VAlbumProgressRewardNode : public VComponentBase {
public:
    void Init(int albumId, bool waitLoading, const std::string& extraTitleId = {});
    void UpdateChest();
    void UpdateSubTitle(const std::string& textId);
    int AlbumId() const { return _albumId; }
    CLICK(OnClick);

private:
    void Start() override;
    ON(GameEvents::ManageDialogStoreReward, e);
    void PlayAppearAnimation(Action then);  // only once

    NODE(Text, txtSubtitle, txtProgress);
    NODE(Image, imgProgressBar);
    NODE(SceneObject, goChest, goProgressRoot);
    NODE(VSimpleRewardBubble, cpRewardBubble);

    int _albumId = 0;
    List<VChestRewardItem> _paid;  // by the chest that he opens
    bool _hasAppeared = false;
    bool _waitLoading = false;  // no shine yet: the loading page covers it
};
