// A dialog in the place of an advert, for testers. Nothing opens it yet.
#pragma once
#include "game/ui/VGameDialogBase.h"

class VFakeAd : public VGameDialogBase {
public:
    // With `ad` it looks like an interstitial, else like a video. The callback hears whether that was rewarded.
    static Ref<VFakeAd> Create(bool ad, Callback<bool> callback);
    CLICK(OnReward) { Answer(true); }
    void OnClose() override { Answer(false); }

private:
    void Answer(bool isRewarded);

    NODE(SceneObject, rAdNode, rRvNode);
    Callback<bool> callback;
};
