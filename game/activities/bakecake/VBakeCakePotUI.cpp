#include "game/activities/bakecake/VBakeCakePotUI.h"

#include "game/activities/bakecake/VBakeCakeHelper.h"
#include "game/runtime/VGameRuntime.h"

TYPE_NAME(VBakeCakePotUI, "VBakeCakePotUI");

void VBakeCakePotUI::Init(int cakeId) {
    auto cake = VTableManager::GetBakeCakeWeightByID(cakeId);
    Empty(VGameRuntime::GameConfig()->BakeCakeKnifeNum, VBakeCakeHelper::GetResPath(cake->CakeGetIcon));
    _isRare = cake->SpecialIconShow == 1;
    RareFlag->SetActive(false);
}

void VBakeCakePotUI::AddFork() {
    if (AddStep()) RareFlag->SetActive(_isRare);
}
