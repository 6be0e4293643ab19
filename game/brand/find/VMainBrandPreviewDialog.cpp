#include "game/brand/find/VMainBrandPreviewDialog.h"

#include "game/runtime/VGameRuntime.h"
#include "game/ui/text/VLocalizeLabel.h"

TYPE_NAME(VMainBrandOpenDialog, "Main_Brand_Open_Dialog");
TYPE_NAME(VMainBrandPreviewDialog, "Main_Brand_Preview_Dialog");

void VMainBrandPreviewDialog::Init() {
    VLocalizeLabel::SetText(LevelLabel, "TID_CODE_BRAND_UNLOCK_LV", VGameRuntime::GameConfig()->BrandUnlockLevel);
}
