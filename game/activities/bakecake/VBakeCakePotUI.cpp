#include "game/activities/bakecake/VBakeCakePotUI.h"

#include "game/activities/bakecake/VBakeCakeHelper.h"
#include "game/runtime/VGameRuntime.h"
#include "game/tables/defs/VTableBakeCakeWeight.h"

TYPE_NAME(VBakeCakePotUI, "VBakeCakePotUI");

void VBakeCakePotUI::Init(Ref<VGameDialogBase>, Shared<VMatch3::VEraseRuntimeData> runtime) {
    auto cake = VTableManager::GetBakeCakeWeightByID(runtime->extraMapData->BakeCakeId);
    StartEmpty(VGameRuntime::GameConfig()->BakeCakeKnifeNum, VBakeCakeHelper::GetResPath(cake->CakeGetIcon));
    _isRare = cake->SpecialIconShow == 1;
    RareFlag->SetActive(false);
}

void VBakeCakePotUI::On(BakeCakeEvents::eraseBakeCakeFork&) {
    if (AddStep()) RareFlag->SetActive(_isRare);
}
