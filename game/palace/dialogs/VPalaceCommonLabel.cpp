#include "game/palace/dialogs/VPalaceCommonLabel.h"

#include "game/home/records/VOwnedHousesData.h"
#include "game/palace/VPalaceDialogHelper.h"
#include "game/palace/VPalaceRoomHelper.h"
#include "game/palace/dialogs/VMainPalaceRoomDialog.h"
#include "game/playerdata/VUserData.h"
#include "game/shop/VMainShopDialog.h"

TYPE_NAME(VPalaceCommonLabel, "VPalaceCommonLabel");

// The VFaceElementView above them knows them by these names.
static Ref<SceneObject> addCounter(const Ref<SceneObject>& root, const char* name, const char* faceName) {
    auto element = root ? VPalaceDialogHelper::LoadDialogFaceLabel(name, root) : nullptr;
    if (!element) return nullptr;
    element->object->name = faceName;
    return element->object;
}

void VPalaceCommonLabel::InitResourceLabel() {
    addCounter(EnergyRoot, "palace_energy", "uiPalaceEnergy");
    addCounter(StarRoot, "palace_star", "uiPalaceStar");
    addCounter(TicketRoot, "palace_ticket", "uiPalaceTicket");
    if (auto gems = addCounter(GemRoot, "palace_gem", "UiGem"))
        Listen(gems->Get<Button>()->onClick, [] { VMainShopDialog::ShowFromGemCounter(); });
}

void VPalaceCommonLabel::TryHideStarRoot() {
    if (!StarRoot || !object->GetAbove<VMainPalaceRoomDialog>()) return;
    auto room = VUserData::Current()->ownedHouses->currentRoom();
    StarRoot->SetActive(!room->IsOfType(VPalaceRoomHelper::PALACE_ROOM_TYPE) || !room->allDecorated());
}
