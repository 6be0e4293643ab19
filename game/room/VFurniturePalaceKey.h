// A palace key that lies on a furniture group until the player takes it.
#pragma once
#include "game/room/VFurnitureGroupPart.h"

class VFurniturePalaceKey : public VFurnitureGroupPart {
public:
    void GeneratePalaceKey(int groupId);  // nothing when that is another group: rooms share names of places
    void SetPalaceKeyVisible(bool visible);
    bool CanBeTaken() const;
    void CollectPalaceKey(Callback<> callback = {});  // calls back when the room's last key has landed
    bool IsFlying() const { return _isFlying; }

private:
    ON(PalaceEvents::RefreshPalaceKeyInRoom);
    ON(PalaceEvents::CollectAllPalaceKeys, e);
    bool HoldsPalaceKey() const;
    void FlyPalaceKey(const Ref<SceneObject>& target, Vector3 from, const Callback<>& callback);

    Ref<SceneObject> _palaceKeyObj;
    RoutineHandle _keyIdle;
    bool _isClickPalaceKey = false, _isFlying = false;
};
