// Whose home is on screen: the player's or a friend's. The home logic answers; without it there is none.
// Features reach it through the VRoomChapterHelper, which derives from it.
#pragma once

class VFestivalGiftData;
class VOwnedHousesData;
class VRoomData;

struct ShownHome {
    static Ref<VOwnedHousesData> OwnedHouses();
    static bool IsInMySweetHome();
    static Ref<VRoomData> ShownRoom();
    static Ref<VRoomData> OwnShownRoom();                  // none in a friend's home
    static bool ShowsGifts(Ptr<VFestivalGiftData> gifts);  // once they are opened, and only at home
};
