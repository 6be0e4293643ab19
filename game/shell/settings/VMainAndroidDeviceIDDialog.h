// On a device without an id of its own a reinstalled game would not find the player: he is to keep a picture of his id.
#pragma once
#include "game/ui/VGameDialogBase.h"

class VMainAndroidDeviceIDDialog : public VGameDialogBase {
public:
    static constexpr const char* SaveKey = "VMainAndroidDeviceIDDialog_photo_saved";  // a preference: 1 when he has one

    void UpdateUi();
    CLICK(OnClickSave);

private:
    void Start() override;
    void Capture();

    NODE(Text, userIdText);
};
