// A screen that shows a room: the two home screens and the palace's. dialog.as<IMainDialog>() reaches whichever is
// open.
#pragma once
#include "game/runtime/RoutineExtensions.h"

class VRoomData;
class VRoomView;

class IMainDialog {
public:
    virtual ~IMainDialog() = default;

    virtual Ref<SceneObject> GetUiDecorationParent() const = 0;  // of the panels that buy and choose furniture
    virtual void UpdateDecorationModelRedPoint() = 0;
    virtual Routine SetRoomCo(Ref<VRoomData> room, RoutineRetWrapper<Ref<VRoomView>> view) = 0;
    virtual void EnterMainDialog() = 0;                       // after the room was set
    virtual Ref<VRoomView> SetRoom(Ref<VRoomData> room) = 0;  // none when it cannot be loaded: the old one stays
    virtual Ref<VRoomView> GetRoomView() const = 0;
    virtual bool HasDecorationSelectShowing() const = 0;
};
