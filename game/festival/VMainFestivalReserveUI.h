// In a festival's room: the arrows to the room before it and to the next one.
#pragma once
#include "game/runtime/VComponentBase.h"

class VRoomData;

class VMainFestivalReserveUI : public VComponentBase {
public:
    CLICK(OnClickLeft);
    CLICK(OnClickRight);

private:
    using Room = Row<VTableRoom::Entry>;
    ON(GameEvents::FestivalEnd) { UpdateUi(); }
    ON(GameEvents::FestivalStateUpdated) { UpdateUi(); }
    ON(GameEvents::NewRoomUnlocked) { UpdateUi(); }
    ON(GameEvents::FestivalRoomUnlockFx) { FlyRight(); }
    void Start() override { UpdateUi(); }
    void UpdateUi();
    void FlyRight();  // the next room has just opened
    static void CheckChangeRoom(Room room);
    static void tellWhyLocked(Room room);

    NODE(SceneObject, leftGo, rightGo, looptipsFxGo);
};
