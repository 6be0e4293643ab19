// The buttons of the home screen that lead to other kinds of rooms, as they fit to the current one.
#pragma once
#include "game/runtime/VComponentBase.h"

class VMainRoomButtonGroup : public VComponentBase {
public:
    void RefreshUI();

private:
    void Start() override;
    void CheckFesShortcutUI();

    NODE(SceneObject, btnMainRoom, btnFestivalRoom, btnHouseReturn);
};

// The way back from the room of an event, which a template has to hide at first. None has it yet.
class VMainEventShortcutUI : public VComponentBase {
public:
    void RefreshShortcutUi();
    CLICK(OnEventRoomToMainRoom);

private:
    void Start() override { RefreshShortcutUi(); }

    NODE(SceneObject, eventBackGo);
};
