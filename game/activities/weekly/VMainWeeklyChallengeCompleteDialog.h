// Sums up a week of the challenge whose map is done, and leads to a room.
#pragma once
#include "game/ui/VGameDialogBase.h"

class VMainWeeklyChallengeCompleteDialog : public VGameDialogBase {
public:
    static void Show();
    static void EnterRoom(int room);  // unless it is still being downloaded
    void Init();
    CLICK(OnEnterMainRoom);
    CLICK(OnEnterEventRoom);

private:
    void Leave(int room, bool isAlreadyThere);
    NODE(SceneObject, eventRoom);
    NODE(Text, labelPassCount, labelCostStep, labelObtainTicket);
};
