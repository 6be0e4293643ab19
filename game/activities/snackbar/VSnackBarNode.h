// What a won level has brought for the snack bar, in the dialog that shows its rewards.
#pragma once
#include "game/match3/game/VEraseMapExtraData.h"
#include "game/runtime/VComponentBase.h"

class VSnackBarNode : public VComponentBase {
public:
    void Init(VMatch3::VEraseMapExtraData::Recipe target);
    CLICK(OnClick);

    NODE(Image, ImgIcon);
    NODE(Text, TxtNum);
};
