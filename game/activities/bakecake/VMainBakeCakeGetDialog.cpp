#include "game/activities/bakecake/VMainBakeCakeGetDialog.h"

#include "game/activities/bakecake/VBakeCakeHelper.h"
#include "game/tables/defs/VTableBakeCakeWeight.h"

TYPE_NAME(VMainBakeCakeGetDialog, "Main_Bake_Cake_Get_Dialog");

void VMainBakeCakeGetDialog::Init(int cakeId) {
    if (auto cake = VTableManager::GetBakeCakeWeightByID(cakeId))
        CakeImg->sprite = VBakeCakeHelper::GetResPath(cake->CakeGetIcon);
    Delay(0.5, [this] { PlaySound("ui_get_bake_cake"); });
}
