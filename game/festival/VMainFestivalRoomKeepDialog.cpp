#include "game/festival/VMainFestivalRoomKeepDialog.h"

#include "game/festival/FestivalCurrencyName.h"
#include "game/festival/FestivalRoomFace.h"
#include "game/festival/VFestivalHelper.h"
#include "game/home/records/VRoomData.h"
#include "game/shell/maindialog/VGameStartButton.h"
#include "game/ui/text/VLocalizeLabel.h"

TYPE_NAME(VMainFestivalRoomKeepDialog, "Main_Festival_Room_Keep_Dialog");

void VMainFestivalRoomKeepDialog::Init(Ref<VRoomData> room) {
    const std::string festivalId = VFestivalHelper::GetFestivalIdForRoomId(room->id());
    roomIcon->sprite = FestivalRoomFace::PictureOf(room->entry());
    if (roomTitle) VLocalizeLabel::SetText(roomTitle, room->entry()->Title);
    furnitureProgressText->text = Format("{0}/{1}", room->FurnitureOwnedCount(), room->FurnitureNextRoom());
    const int64_t missing =
        int64_t{room->GetFurGroupAllUnlockStillPriceNum()} - VFestivalHelper::GetFestivalCurrencyCountForId(festivalId);
    startGameGo->SetActive(missing >= 1);
    decorateGo->SetActive(missing < 1);
    if (missing < 1)
        VLocalizeLabel::SetText(desc, "TID_UI_FESTIVAL_ROOM_KEEP_DESC_2");
    else
        VLocalizeLabel::SetText(desc, "TID_UI_FESTIVAL_ROOM_KEEP_DESC_1", missing, FestivalCurrencyName(festivalId));
    VLocalizeLabel::SetText(currencyDesc, "TID_UI_GET_CURRENCY", FestivalCurrencyName(festivalId));
}

void VMainFestivalRoomKeepDialog::OnClickGetCurrency() {
    Send(GameEvents::ShowFestivalCurrencyPackage::Create());
    OnClose();
}

void VMainFestivalRoomKeepDialog::OnClickStartGame() { VGameStartButton::CloseAndPrepareNextLevel(this); }
