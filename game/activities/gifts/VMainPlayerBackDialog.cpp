#include "game/activities/gifts/VMainPlayerBackDialog.h"

#include "game/runtime/VGameRuntime.h"
#include "game/tables/queries/Search.h"

TYPE_NAME(VMainPlayerBackDialog, "Main_Player_Back_Dialog");

void VMainPlayerBackDialog::InitUI() {
    auto chest = VTableManager::GetChestByID(VGameRuntime::GameConfig()->PlayerBackChest);
    // The chest's slots are filled from the first on.
    const int filled = chest ? static_cast<int>(UpToGap(chest->ItemId).size()) : 0;
    for (int i = 0; i < icons.Count(); ++i) {
        icons[i]->object->SetActive(i < filled);
        if (i < filled) icons[i]->Init(chest->GetItemIdByIndex(i), chest->GetNumByIndex(i));
    }
}

void VMainPlayerBackDialog::OnClose() {
    ClaimReward();  // while the icons still stand where he sees them
    VGameDialogBase::OnClose();
}

void VMainPlayerBackDialog::ClaimReward() const {
    List<Vector3> places;
    for (auto& icon : icons) places.push_back(icon->object->WorldPosition());
    Send(GameEvents::GetRegressReward::Create(places));
}
