/*
 * Asks by event whose houses are on screen and derives the current room and the gift rule from the
 * answer. Nothing is cached: each query sends the event anew, so two in a row may differ. The free
 * functions wrap entering a room and loading its blueprint pictures.
 */
#include "game/room/ShownHome.h"

#include "game/festival/VFestivalGiftData.h"
#include "game/home/records/VOwnedHousesData.h"
#include "game/resources/VResourceManagerEx.h"
#include "game/runtime/GameUtils/Data.h"

ShownHome ShownHome::Now() {
    auto home = Shared<ShownHome>::Make();
    // The answer is read right after sending; if none came by then, isOwn stays false and houses
    // null, so Room gives none.
    Send(GameEvents::IsInMySweetHome::Create(
        loose([home](bool isOwn, Ptr<VOwnedHousesData> houses) { *home = {isOwn, houses}; })));
    return *home;
}

Ref<VRoomData> ShownHome::Room() {
    Ptr<VOwnedHousesData> shown = Now().houses;
    if (!shown || !shown->currentHouse()) return nullptr;
    return shown->currentHouse()->currentRoom();
}

Ref<VRoomData> ShownHome::OwnRoom() { return IsOwn() ? Room() : nullptr; }

bool ShownHome::ShowsGifts(Ptr<VFestivalGiftData> gifts) { return gifts && gifts->opend() && IsOwn(); }

void GoToRoomAndClearHint(int roomId, bool showFade) {
    Send(GameEvents::GoToRoomForId::Create(roomId, false, showFade, {}, {}, {}, "", false));
    Send(GameEvents::VGH_TryClearNewRoomHintWhenEnterRoom::Create(roomId));
}

std::string LoadBlueprintPicture(Row<VTableRoom::Entry> room, int index) {
    if (GameUtils::IsConfigStringNull(room->Blueprint)) return {};
    // Id 3, Blueprint "b" and index 1 give "Rooms/room3/blueprint/b_1".
    return VResourceManagerEx::LoadImageOrRaw(
        Format("Rooms/room{0}/blueprint/{1}_{2}", room->Id, room->Blueprint, index));
}
