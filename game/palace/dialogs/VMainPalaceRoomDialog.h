// The screen of a palace room while its season runs: the room, the stars that pay for it, and the ways out. It takes
// the place of the home's screen.
#pragma once
#include "game/shell/maindialog/IMainDialog.h"
#include "game/ui/VFaceElementView.h"
#include "game/ui/VGameDialogBase.h"

class VMainPalaceRoomDialog : public VGameDialogBase, public IMainDialog {
public:
    static constexpr const char* TemplateName = "Main_Palace_Room_Dialog";

    int PalaceChapterId() const { return _chapterId; }
    bool HasDecorationShowing() const;  // any panel, also one that closes

    // ---- IMainDialog ----
    Ref<SceneObject> GetUiDecorationParent() const override { return uiDecorationParent; }
    void UpdateDecorationModelRedPoint() override {}
    Routine SetRoomCo(Ref<VRoomData> room, RoutineRetWrapper<Ref<VRoomView>> view) override {
        return LoadRoom(this, room, view);
    }
    void EnterMainDialog() override;
    Ref<VRoomView> SetRoom(Ref<VRoomData> room) override;
    Ref<VRoomView> GetRoomView() const override { return _roomView; }
    bool HasDecorationSelectShowing() const override;

    void OnClose() override { OnDialogClose(false, {}, "", true); }
    CLICK(OnBtnGoBackToPalaceMap);
    CLICK(OnBtnHomeList);

private:
    ON(PalaceEvents::SetAllPalaceDialogUiElementActive, e);
    ON(GameEvents::AdjustMainDialogUiAccordingToDecorationSelectPanelVisibility, e) {
        if (e.decorationSelectPanelVisible) ForceDestroyFlyFx();  // as for a dialog that opens over them
        ShowDisplay(!e.decorationSelectPanelVisible);
    }
    ON(GameEvents::QueryRoomRootNode, e) { e.callback(roomParentNode); }
    ON(GameEvents::VGH_ProtectMainDialogFromInterrupting, e);
    ON(GameEvents::HomeEnterViewMode) { SetViewMode(true); }
    ON(GameEvents::HomeExitViewMode) { SetViewMode(false); }
    ON(PalaceEvents::ClosePalaceDialog, e) { OnDialogClose(e.isJumNewestRoom, e.Callback, e.reason, e.blockPopDialog); }
    void Start() override;
    Ref<VRoomView> PlaceRoom(const Ref<VRoomView>& view);
    static Routine LoadRoom(Ref<VMainPalaceRoomDialog> dialog, Ref<VRoomData> room,
                            RoutineRetWrapper<Ref<VRoomView>> view);
    void SetViewMode(bool on);
    void ShowDisplay(bool visible);
    bool IsLookBoughtWithGems() const;
    void OnDialogClose(bool isJumNewestRoom, const Callback<>& callBack, const std::string& reason,
                       bool blockPopDialog);

    NODE(SceneObject, roomParentNode, uiDecorationParent, uiBackgroundPanelAll);
    NODE(SceneObject, EventButtonRoot, leftButtonRoot);
    NODE(VFaceElementView, faceElementView);

    Ref<VRoomView> _roomView;
    int _chapterId = -1;
};
