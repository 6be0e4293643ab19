// A house that is not open yet: what it will hold, and when or how it opens.
#pragma once
#include "game/room/list/RoomListParts.h"
#include "game/runtime/VComponentBase.h"

// The picture of one room in a closed house. The page clones it from its template, one for each
// room, and calls Init once on each clone.
class VMainRoomListSimpleIcon : public VComponentBase {
public:
    void Init(Row<VTableRoom::Entry> roomEntry);

    Row<VTableRoom::Entry> RoomEntry;

private:
    NODE(Image, imgRoomIcon);
    NODE(SceneObject, imgMainBubble, imgEventBubble, imgFestivalBubble);
};

class VMainRoomListLockPage : public VComponentBase {
public:
    void Init(Row<VTableHouse::Entry> houseEntry);
    CLICK(OnClickLockedHouseIcon);

    // Changes with each Init; the delayed switch compares against it to notice that the page has
    // moved on.
    Row<VTableHouse::Entry> HouseEntry;

private:
    void ShowRooms();
    void UpdateCountdown();
    std::string WhenItOpens() const;

    NODE(Image, imgHouseTitle, imgHouseIcon);
    NODE(SceneObject, imgMainLockIcon, imgEventLockIcon, imgFestivalLockIcon, goFestivalCountdown, goLockDescription);
    // Only one of the two is filled at a time, by the number of rooms.
    NODE(SceneObject, goRoomIconContainer, goLongRoomIconContainer);
    NODE(VMainRoomListSimpleIcon, compSimpleIconTemplate);
    NODE(Text, txtFestivalCountdown, txtRoomDescription, txtHouseName, txtHowItOpens);
    NODE(VMainRoomListKindMarks, kindMarks);

    int countdownTime = 0;  // as it is shown
    // Runs only for festival and palace houses. Init stops the old one before it decides whether
    // to start another.
    RoutineHandle callbackUpdateTime;
};
