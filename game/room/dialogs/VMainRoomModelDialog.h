// What the home screen shows in decoration mode: the room's progress with its chests, the blueprint, the camera and the
// way out. It is no dialog of the stack: the main dialog keeps it below itself.
#pragma once
#include "game/home/chapters/VRoomModelRewardBubble.h"
#include "game/room/dialogs/RoomProgress.h"
#include "game/shell/maindialog/VMainDialogUiElement.h"

class VMainDialog;

class VMainRoomModelDialog : public VComponentBase {
public:
    static constexpr const char* TemplateName = "Dialogs/Main_Room_Model_Dialog";
    static constexpr const char* kPhotoOpen = "form_mid_open";
    static constexpr const char* kPhotoClose = "form_mid_close";
    static constexpr double modeChangeTime = 0.2;

    void Init(Ref<VMainDialog> mainDialog);  // at each entry into the mode
    CLICK(OnExit);
    CLICK(OnChest0) { OnClosedChest(0); }
    CLICK(OnChest1) { OnClosedChest(1); }
    CLICK(OnChest2) { OnChest(2); }  // at the end of the bar, which goes when that chest is reached
    CLICK(OnClickBluePrint);
    CLICK(OnEnterPhotoMode);
    CLICK(OnPanelElement) {}

private:
    void Start() override;
    bool IsInDecorationMode() const;
    void InitProgress();
    void Slide(bool in);
    void OnClosedChest(int position);
    void OnChest(int position);
    void EnterPhotoMode(bool isOwnedPermission);
    void OnPhotoOpen(bool isOwnedPermission);
    void OnExitPhotoMode();
    void BlockTouches(double seconds);

    NODE(VMainDialogUiElement, uiExit, uiBluePrint, uiPhotoClose, uiPhotoOpen, goProgressFinish, goProgress);
    NODE(SceneObject, uiBackgroundPanelElements, uiBackgroundPanelAll, closeObj, chestObj);
    NODE(Image, imgFill, imgFillWithoutReward);
    NODE(Text, txtFinish, txtProgressNum, txtMoreFurniture);
    NODES(VMainFurnitureRateRewardChest, chestList);
    NODE(VRoomModelRewardBubble, cpRewardBubble);

    Ref<VMainDialog> _mainDialog;
    Ref<VMainDialogUiElement> _bar;  // goProgress or goProgressFinish; a pet's room has none
    bool _isSlidIn = false;
};
