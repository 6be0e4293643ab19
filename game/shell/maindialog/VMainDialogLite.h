// The plain home screen of a new player. The dialog stack opens it in place of "Main_Dialog".
#pragma once
#include "game/shell/maindialog/VMainDialogBase.h"

class VMainDialogLite : public VMainDialogBase {
public:
    void UpdateDecorationModelRedPoint() override {}  // it has no such button
    Routine SetRoomCo(Ref<VRoomData> room, RoutineRetWrapper<Ref<VRoomView>> view) override;
    Ref<VRoomView> SetRoom(Ref<VRoomData> room) override;
    void UpdateMatch3BtnImg();

    CLICK(OnMatch3);
    CLICK(OnGem);
    CLICK(OnSetting) { Send<GameEvents::ShowSettingDialog>(); }
    CLICK(OnQuit) { Send<GameEvents::GameAskForQuit>(); }

    NODE(SceneObject, uiDownMenu);
    NODES(SceneObject, match3BtnImgs);

private:
    void Start() override;
    Elements FriendButtons() const override { return {uiGoHome}; }
    Elements FriendDisplay() const override { return {uiHome, uiGoHome}; }
    Elements Bars() const override { return {uiCoin, uiGem, uiHeart}; }
    bool KeepsDisplayAway() const override { return HasDecorationShowing(); }  // also where he buys furniture
};
