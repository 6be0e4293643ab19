#include "game/ui/prompt/VFlyResIcon.h"

#include "game/resources/VResourceManager.h"
#include "game/runtime/GameUtils/Data.h"
#include "game/runtime/GameUtils/Text.h"

TYPE_NAME(VFlyResIcon, "VFlyResIcon");

static std::string iconPathOf(Row<VTableItem::Entry> item) {
    if (item->Type != "furniture") return item->Icon;
    int id = GameUtils::TryToConvertStringToInt(item->TypeParam);
    if (auto furniture = VTableManager::GetFurnitureByID(id)) return furniture->Icon;
    Log::Error("Flay Res Icon can't find furniture entry:{0}", id);
    return {};
}

bool VFlyResIcon::Init(Row<VTableItem::Entry> item, int count) {
    if (item && icon) {
        std::string sprite = VResourceManager::CreateSync<Sprite>(iconPathOf(item));
        if (sprite.empty()) return false;
        icon->overrideSprite = sprite;
    }
    if (countLabel) {
        countLabel->object->SetActive(count > 1);
        countLabel->text = item ? GameUtils::AmountOf(item, count) : GameUtils::FormatX(count);
    }
    return true;
}
