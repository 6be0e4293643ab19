#include "game/shell/maindialog/VMainDialogLite.h"

#include "game/home/records/VOwnedHousesData.h"
#include "game/playerdata/VUserData.h"
#include "game/room/VRoomView.h"
#include "game/shell/maindialog/VGameStartButton.h"
#include "game/shop/VMainShopDialog.h"
#include "game/tables/VGameTableTools.h"
#include "game/ui/ProtectScreen.h"

TYPE_NAME(VMainDialogLite, "Main_Dialog_Lite");

void VMainDialogLite::Start() {
    BeginStart({uiDownMenu, uiRightMenu, uiCoin, uiGem, uiHeart, uiHome, uiMatch3, uiGoHome}, "Button-back-scheme-lite",
               uiHome);
    EnterUi();
    Listen<GameEvents::ShowMainDialogMaskForSomeTime>(
        [this](auto& e) { After(e.dur, [screen = ProtectScreen()] { screen.End(); }); });
    ListenToTheHome();
    if (VUserData::Current()) UpdateMatch3BtnImg();
    Listen<GameEvents::UserDataLoaded>([this](auto&) { UpdateMatch3BtnImg(); });
    Listen<UserDataProps::Level>([this](auto&) { UpdateMatch3BtnImg(); });
    CheckNewRoomHint();
    KeepCountersOfFirstPopup();
}

Routine VMainDialogLite::SetRoomCo(Ref<VRoomData> room, RoutineRetWrapper<Ref<VRoomView>> view) {
    Log::Info("SetRoomCo");
    return LoadRoom(this, room, view);
}

Ref<VRoomView> VMainDialogLite::SetRoom(Ref<VRoomData> room) {
    Log::Info("SetRoom");
    const bool isEventRoom = room->entry()->Type == VGameTableTools::ROOM_TYPE_EVENT;
    for (auto& element : {uiCoin, uiHeart, uiMatch3}) element->SetActive(!isEventRoom);
    return PlaceRoom(VRoomView::LoadRoomView(room));
}

void VMainDialogLite::UpdateMatch3BtnImg() { VGameStartButton::ShowFaceOfNextLevel(match3BtnImgs); }

void VMainDialogLite::OnMatch3() { VGameStartButton::PrepareNextLevel(); }

// Also where nothing can be bought: a newcomer has no quests to go to instead.
void VMainDialogLite::OnGem() { VMainShopDialog::Show(); }
