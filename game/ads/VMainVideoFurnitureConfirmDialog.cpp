#include "game/ads/VMainVideoFurnitureConfirmDialog.h"

#include "game/ui/text/VLocalizeLabel.h"

TYPE_NAME(VMainVideoFurnitureConfirmDialog, "Main_Video_Furniture_Comfirm_Dialog");

void VMainVideoFurnitureConfirmDialog::Init(Callback<> confirmHandler, Callback<> closeHandler, int price) {
    txtPrice->text = std::to_string(price);
    VLocalizeLabel::SetText(desc, "TID_CODE_VIDEO_FURNITURE_DESC", price);
    confirmHdl = std::move(confirmHandler);
    closeHdl = std::move(closeHandler);
}

void VMainVideoFurnitureConfirmDialog::Answer(Callback<> chosen) {
    confirmHdl = closeHdl = nullptr;
    CloseDialog();
    chosen();
}
