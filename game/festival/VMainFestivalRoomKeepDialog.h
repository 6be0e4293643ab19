// In a festival's last days: what its room still lacks, and how to get it.
#pragma once
#include "game/ui/VGameDialogBase.h"

class VRoomData;

class VMainFestivalRoomKeepDialog : public VGameDialogBase {
public:
    void Init(Ref<VRoomData> room);
    CLICK(OnClickGetCurrency);
    CLICK(OnClickStartGame);
    CLICK(OnClickDecorate) { OnClose(); }

private:
    NODE(SceneObject, startGameGo, decorateGo);
    NODE(Text, desc, currencyDesc, furnitureProgressText);
    OPTIONAL_NODE(Text, roomTitle);
    NODE(Image, roomIcon);
};
