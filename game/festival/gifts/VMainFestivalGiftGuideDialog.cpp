#include "game/festival/gifts/VMainFestivalGiftGuideDialog.h"

#include "game/festival/GoToFestivalRoom.h"
#include "game/festival/VFestivalGiftData.h"
#include "game/home/records/VOwnedHousesData.h"
#include "game/home/records/VRoomData.h"
#include "game/playerdata/VUserData.h"
#include "game/resources/VResourceManagerEx.h"
#include "game/runtime/Clocks.h"
#include "game/runtime/GameUtils/Text.h"
#include "game/ui/VUIManager.h"
#include "game/ui/text/VLocalizeLabel.h"

TYPE_NAME(VMainFestivalGiftGuideDialog, "VMainFestivalGiftGuideDialog");
TYPE_NAME(FestivalGiftRoomItem, "FestivalGiftRoomItem");

// Each day of the game's clock begins at 16:00 of UTC.
static std::string nextRefresh() {
    const GameDate tomorrow = GameDate::Now().Date().AddDays(1);
    const LocalDate here = LocalDate::Of(tomorrow);
    return Format("{0:D2}:{1:D2}", here.Hour(), here.Minute());
}

void VMainFestivalGiftGuideDialog::Start() {
    auto player = VUserData::Current();
    const auto& gifts = player->festivalGiftData->GiftList();
    auto newest = player->ownedHouses->MainNewRoomData();
    for (int i = 0; i < rooms.Count(); ++i) {
        const bool isGift = i < gifts.Count();
        auto room = isGift ? VTableManager::GetRoomByID(gifts[i].roomId) : newest ? newest->entry() : nullptr;
        rooms[i]->Init(room, !isGift || gifts[i].got);
    }
    if (gifts.empty())
        VLocalizeLabel::SetText(tip, "TID_CODE_FESTIVAL_GIFT_FINISH");
    else
        VLocalizeLabel::SetText(tip, "TID_CODE_FESTIVAL_GIFT_FRESHEN_TIME", nextRefresh());
}

void VMainFestivalGiftGuideDialog::OnPreviewReward() {
    VUIManager::PushDialogIfNotExist<VGameDialogBase>("Main_Festival_Gift_Preview_Dialog");
}

void FestivalGiftRoomItem::Init(Row<VTableRoom::Entry> room, bool isReceived) {
    _room = room;
    object->SetActive(bool(room));
    if (!room) return;
    roomIcon->sprite = VResourceManagerEx::LoadImageOrRaw(room->GetIconByIndex(0));
    VLocalizeLabel::SetText(roomName, room->Title);
    go->SetActive(!isReceived);
    completed->SetActive(isReceived);
}

void FestivalGiftRoomItem::OnGo() {
    if (GoToFestivalRoom(_room->Id, true)) VUIManager::ClearDialogsTillLevel(1);
}
