// Asks the player to keep a picture of his id. NOT THERE YET: its contents.
#pragma once
#include "game/ui/VGameDialogBase.h"

class VMainAndroidDeviceIDDialog : public VGameDialogBase {
public:
    static constexpr const char* SaveKey = "VMainAndroidDeviceIDDialog_photo_saved";
};
