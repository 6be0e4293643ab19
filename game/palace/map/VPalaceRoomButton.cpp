#include "game/palace/map/VPalaceRoomButton.h"

#include "game/palace/VPalaceRoomHelper.h"
#include "game/ui/text/VLocalizeLabel.h"
#include "game/ui/widgets/KeepShape.h"

TYPE_NAME(VPalaceRoomButton, "VPalaceRoomButton");

void VPalaceRoomButton::SetRoomButton(int chapterID) {
    auto chapter = VTableManager::GetPalaceChapterByID(chapterID);
    auto house = chapter ? VTableManager::GetHouseByID(chapter->HouseId) : nullptr;
    _roomId = house ? house->GetRoomByIndex(0) : -1;
    object->SetActive(bool(house));  // a chapter may be without one
    if (!house) return;
    auto room = VTableManager::GetRoomByID(_roomId);
    if (!room) return Log::Error("GetRoomByID(){0}", _roomId);
    icon->overrideSprite = chapter->IntoRoomIcon;
    KeepShape(icon);
    VLocalizeLabel::SetText(txtName, room->Title);
    RefreshCanUnlockFurSign();
}

void VPalaceRoomButton::RefreshCanUnlockFurSign() {
    const int count = VPalaceRoomHelper::GetCanUnlockFurnitureCount(_roomId);
    canUnlockFurNumText->text = std::to_string(count);
    canUnlockFurSign->SetActive(count > 0);
}
