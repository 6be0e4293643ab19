// What a won level has brought for the snack bar, in the dialog that shows its rewards.
#pragma once
#include "game/match3/game/VEraseStepHelper.h"

class VSnackBarNode : public VMatch3::IEraseStepComponent {
public:
    void Init(Ref<VGameDialogBase> dialog, Shared<VMatch3::VEraseRuntimeData> runtime) override;
    CLICK(OnClick);

    NODE(Image, ImgIcon);
    NODE(Text, TxtNum);
};
