#include "game/shop/festivalsale/VSaleFurnitureItem.h"

#include "game/runtime/GameUtils/Text.h"
#include "game/shop/ProductFace.h"
#include "game/shop/ShopCells.h"
#include "game/ui/text/VLocalizeLabel.h"

TYPE_NAME(VSaleFurnitureItem, "VSaleFurnitureItem");

void VSaleFurnitureItem::Init(Row<VTableItem::Entry> item) {
    object->SetActive(true);
    if (auto festival = ProductFace::RunningFestival())
        VLocalizeLabel::SetText(txtFur, "TID_CODE_FESTIVAL_FURNITURE_TAG", GameUtils::Localization(festival->Title));
    if (item->Icon.empty()) return Log::Error("折扣组礼包家具Icon需要在Item表的icon中进行配置!");
    ShopCells::ShowFromBundle(imgFur, item->Icon, goDownload);
}
