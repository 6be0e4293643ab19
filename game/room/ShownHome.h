// The houses that the home screen shows: the player's own, or those of a friend who is visited.
#pragma once

class VFestivalGiftData;
class VOwnedHousesData;
class VRoomData;

struct ShownHome {
    static ShownHome Now();
    static bool IsOwn() { return Now().isOwn; }
    static Ref<VRoomData> Room();                          // the current one; none before there is a home
    static Ref<VRoomData> OwnRoom();                       // none in a friend's home
    static bool ShowsGifts(Ptr<VFestivalGiftData> gifts);  // once they are opened, and only at home

    bool isOwn = false;
    Ptr<VOwnedHousesData> houses;
};

// Goes there, and takes its mark of a new room away.
void GoToRoomAndClearHint(int roomId, bool showFade);
// The two pictures of a room's blueprint: 0 is the drawing, 1 the dream. Empty when it has none.
std::string LoadBlueprintPicture(Row<VTableRoom::Entry> room, int index);
