#include "game/palace/dialogs/VMainPalaceFurnitureGotoDialog.h"

#include "game/home/records/VOwnedHousesData.h"
#include "game/palace/PalaceLookups.h"
#include "game/palace/VPalaceDialogHelper.h"
#include "game/palace/VPalaceRoomHelper.h"
#include "game/playerdata/VUserData.h"
#include "game/resources/VResourceManagerEx.h"
#include "game/runtime/VGameRuntime.h"
#include "game/tables/VGameTableTools.h"
#include "game/ui/VUIManager.h"
#include "game/ui/text/VLocalizeLabel.h"
#include "game/ui/widgets/KeepShape.h"

TYPE_NAME(VMainPalaceFurnitureGotoDialog, VMainPalaceFurnitureGotoDialog::TemplateName);

using GotoDialog = VMainPalaceFurnitureGotoDialog;

void GotoDialog::Show(int itemId) { VPalaceDialogHelper::PushPalaceDialog<GotoDialog>(TemplateName)->Init(itemId); }

void GotoDialog::Init(int furnitureId) {
    if (auto item = VTableManager::GetItemByID(furnitureId)) {
        furnitureIcon->overrideSprite = VResourceManagerEx::LoadImageOrRaw(item->Icon);
        KeepShape(furnitureIcon);
    }
    auto furniture = VGameTableTools::GetFurnitureEntryFromItemId(furnitureId);
    auto group = furniture ? VGameTableTools::FindGroupForFurniture(furniture->Id) : nullptr;
    if (group) {
        auto record = VUserData::Current()->ownedHouses->GetFurGroupDataById(group->Id);
        _checkRoomId = group->RoomId;
        _ownedFurGroup = record && record->decorated();
    }
    VLocalizeLabel::SetText(
        desc, _ownedFurGroup ? "TID_CODE_PALACE_FURNITURE_GOTO_DESC_1" : "TID_CODE_PALACE_FURNITURE_GOTO_DESC_2");
    VLocalizeLabel::SetText(btnDesc, _ownedFurGroup ? "TID_CODE_PALACE_FURNITURE_GOTO_BUTTON_1"
                                                    : "TID_CODE_PALACE_FURNITURE_GOTO_BUTTON_2");
}

// Who stands in that house already stays. A tutorial leads there also when nothing is furnished yet.
void GotoDialog::OnBtnDecoration() {
    if (!_ownedFurGroup && !VGameRuntime::IsIntroRunning()) return OnClose();
    VUIManager::PopDialog(this, loose([roomId = _checkRoomId] {
        auto room = VUserData::Current()->ownedHouses->getUnlockedRoom(roomId);
        if (!room || !room->IsOfType(VPalaceRoomHelper::PALACE_ROOM_TYPE)) return;
        auto open = VTableManager::GetPalaceChapterByID(PalaceLookups::GetMainPalaceRoomChapterId());
        auto house = open ? VTableManager::GetHouseByID(open->HouseId) : nullptr;
        if (!house || VGameTableTools::GetRoomIndexOfHouse(house->Id, roomId) < 0) VPalaceRoomHelper::GoToRoom(roomId);
    }));
}
