// Tells how a festival's room is kept. NOT THERE YET: its contents.
#pragma once
#include "game/ui/VGameDialogBase.h"

class VRoomData;

class VMainFestivalRoomKeepDialog : public VGameDialogBase {
public:
    void Init(Ref<VRoomData> /*room*/) {}
};
