// Tells that all rooms are finished, or that a new version has brought more.
#pragma once
#include "game/ui/VGameDialogBase.h"

class VMainAllCompleteDialog : public VGameDialogBase {
public:
    static void ShowForRoomAllFinish();
    static bool CanLeadToRoom(int roomId);  // it and the new rooms are downloaded
    static Ref<VMainAllCompleteDialog> ShowForRoomAllFinishAndGo();

    void InitForRoomAllFinish();
    void InitForRoomAllFinishAndGo();
    void OnClose() override;

private:
    NODE(SceneObject, goCloseBtn);
    NODE(Text, txtTitle, txtDesc, txtBtn);

    Callback<> _closeCallback;
};
