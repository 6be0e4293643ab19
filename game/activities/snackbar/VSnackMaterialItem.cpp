#include "game/activities/snackbar/VSnackMaterialItem.h"

TYPE_NAME(VSnackMaterialItem, "VSnackMaterialItem");

void VSnackMaterialItem::Init(const std::string& iconPath, int num, bool ready) {
    ImgIcon->sprite = iconPath;
    TxtNum->text = std::to_string(num);
    SetReady(ready);
}

void VSnackMaterialItem::SetReady(bool ready) {
    if (GoReady) GoReady->SetActive(ready);
}
