// What decoration mode shows in place of a group's icon: a lock, or how many looks the player has and what they wait
// for.
#pragma once
#include "game/room/VFurnitureGroupPart.h"

class VDecorationMarks : public VFurnitureGroupPart {
public:
    void EnterDecorationMode(int index);  // in the room: they appear one after the other
    void ExitDecorationMode();
    void UpdateInDecorationUi();
    void AppearAnew() { _isDecorationShowIconAnim = true; }

private:
    ON(GameEvents::FurnitureCountDownFinish, e);
    void MakeMarks();
    void ShowOwnedLooks();

    Ref<SceneObject> _lockFurnitureTrans, _countDownFurnitureTrans, _changeFurnitureTrans, _tipDownFurnitureTrans;
    bool _isDecorationShowIconAnim = false;  // they are still to appear
};
