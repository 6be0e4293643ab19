// Tells that all rooms are finished, or that a new version has brought more.
#pragma once
#include "game/ui/VGameDialogBase.h"

class VMainAllCompleteDialog : public VGameDialogBase {
public:
    static void ShowForRoomAllFinish();
    static Ref<VMainAllCompleteDialog> ShowForRoomAllFinishAndGo();  // none while its rooms are not downloaded

    void InitForRoomAllFinish();
    void InitForRoomAllFinishAndGo();
    void OnClose() override;

private:
    NODE(SceneObject, goCloseBtn);
    NODE(Text, txtTitle, txtDesc, txtBtn);

    Callback<> _closeCallback;
};
