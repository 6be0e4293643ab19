// The home screen. NOT THERE YET: it shows no room.
#pragma once
#include "game/shell/maindialog/IMainDialog.h"
#include "game/ui/VGameDialogBase.h"

class VMainDialog : public VGameDialogBase, public IMainDialog {
public:
    static constexpr const char* TemplateName = "Main_Dialog";
    Ref<SceneObject> GetUiDecorationParent() const override { return object; }
    void UpdateDecorationModelRedPoint() override {}
    Routine SetRoomCo(Ptr<VRoomData>, RoutineRetWrapper<Ref<VRoomView>>) override { co_return; }
    void EnterMainDialog() override {}
    Ref<VRoomView> SetRoom(Ptr<VRoomData>) override { return nullptr; }
    Ref<VRoomView> GetRoomView() const override { return nullptr; }
    bool HasDecorationSelectShowing() const override { return false; }
    bool HasDecorationShowing() const { return false; }
    static Ref<VGameDialogBase> CheckShowFestivalTips() { return nullptr; }
    void OnExitDecortaionModel() {}
    void ShowDesc(bool, Vector3, const std::string&, const std::string&) {}
    bool IsPhotoMode = false;
};
