// Leads from the map into the room of its chapter, and says how much furniture the player's stars pay for.
#pragma once
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/palace/VPalaceRoomHelper.h"
#include "game/runtime/VComponentBase.h"

class VPalaceRoomButton : public VComponentBase {
public:
    void SetRoomButton(int chapterID);
    CLICK(OnBtnPalaceRoom) { VPalaceRoomHelper::GoToRoom(_roomId); }

private:
    ON(UserDataProps::PalaceStar) { RefreshCanUnlockFurSign(); }
    void RefreshCanUnlockFurSign();

    NODE(Image, icon);
    NODE(Text, txtName, canUnlockFurNumText);
    NODE(SceneObject, canUnlockFurSign);
    int _roomId = -1;
};
