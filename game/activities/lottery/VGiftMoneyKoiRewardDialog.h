// The result of the draw at the lottery's end. Who has not won gets a small present.
#pragma once
#include "game/ui/VGameDialogBase.h"
#include "game/ui/rewards/VSimpleRewardItem.h"

class VGiftMoneyKoiRewardDialog : public VGameDialogBase {
public:
    void Init(bool isKoi);
    void OnClose() override;  // closes the dialog of the packets too

private:
    void GrantPresent();

    NODE(SceneObject, goKoi, goNormal, rtfRewardRoot);
    NODE(VSimpleRewardItem, compRewardTemplate);
};
