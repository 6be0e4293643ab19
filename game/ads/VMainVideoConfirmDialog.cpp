#include "game/ads/VMainVideoConfirmDialog.h"

#include "game/home/records/VFurnitureGroupData.h"
#include "game/room/VFurnitureGroupView.h"

// The home screen keeps its buttons away until the panel of looks is left with an answer.
void VMainVideoConfirmDialog::Init(Ref<VFurnitureGroupView> view, int look) {
    ClosedEvent += loose([furnitureId = view->GetData()->getDecoratedFurnitureEntry(look)->Id] {
        Send(GameEvents::VGH_OpenSelectFurniturePanel::Create(furnitureId));
    });
}
