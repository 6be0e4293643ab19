// A dialog in the place of an advert, for testers.
#pragma once
#include "game/ui/VGameDialogBase.h"

class VFakeAd : public VGameDialogBase {
public:
    static Ref<VFakeAd> Create(bool ad, Callback<bool> callback);  // else a video; hears whether it was rewarded
    CLICK(OnReward) { Answer(true); }
    void OnClose() override { Answer(false); }

private:
    void Answer(bool isRewarded);

    NODE(SceneObject, rAdNode, rRvNode);
    Callback<bool> callback;
};
