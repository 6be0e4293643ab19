// What several pages of the room list need.
#pragma once
#include "game/home/chapters/VRoomChapterHelper.h"

// Where the list is, and where it was before.
struct RoomListPlace {
    VRoomChapterCurrentRoomType CurrentRoomType = VRoomChapterCurrentRoomType::Invalid;  // its tab
    Row<VTableHouse::Entry> PreviousHouseEntry, CurrentHouseEntry;
    Row<VTableRoom::Entry> PreviousRoomEntry, CurrentRoomEntry;  // in the middle
};
RoomListPlace& PlaceOfList(const Component& part);  // of the room list that holds this part

void ShowAtNativeSize(Image& image, const std::string& path);
bool IsReturningHouse(Row<VTableHouse::Entry> house);  // the player's, and its event is played

// The sign beside a description that tells the kind of room or house.
class VMainRoomListKindMarks : public Component {
public:
    void Show(const std::string& type);

private:
    NODE(SceneObject, imgDescIconForNormal, imgDescIconForFestival, imgDescIconForPet, imgDescIconForPalace);
};

// When the house of a palace chapter opens.
struct PalaceHouse {
    explicit PalaceHouse(Row<VTableHouse::Entry> house);

    bool IsChapterAnnounced() const;
    static int SecondsToPalace();  // 0 unless it is announced
    int SecondsToStart() const;
    bool IsToCome() const;

    int chapterId;
};
