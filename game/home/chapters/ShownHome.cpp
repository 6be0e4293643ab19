#include "game/home/chapters/ShownHome.h"

#include "game/festival/VFestivalGiftData.h"
#include "game/home/records/VOwnedHousesData.h"

Ref<VOwnedHousesData> ShownHome::OwnedHouses() {
    Ref<VOwnedHousesData> shown;
    Send(GameEvents::IsInMySweetHome::Create(
        loose([&shown](bool, Ptr<VOwnedHousesData> houses) { shown = houses.get(); })));
    return shown;
}

bool ShownHome::IsInMySweetHome() {
    bool isOwn = false;
    Send(GameEvents::IsInMySweetHome::Create(loose([&isOwn](bool answer, Ptr<VOwnedHousesData>) { isOwn = answer; })));
    return isOwn;
}

Ref<VRoomData> ShownHome::ShownRoom() {
    auto shown = OwnedHouses();
    return shown ? shown->currentRoom() : nullptr;
}

Ref<VRoomData> ShownHome::OwnShownRoom() { return IsInMySweetHome() ? ShownRoom() : nullptr; }

bool ShownHome::ShowsGifts(Ptr<VFestivalGiftData> gifts) { return gifts && gifts->opend() && IsInMySweetHome(); }
