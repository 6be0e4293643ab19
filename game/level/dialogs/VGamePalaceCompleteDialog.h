// Shows what a won palace level has paid, and what the palace's events add to it.
#pragma once
#include "game/match3/game/VEraseStepHelper.h"
#include "game/ui/VUIManager.h"

namespace VMatch3 {
class VGamePalaceCompleteDialog : public VGameDialogBase {
public:
    // The level has paid `ticketCount` tickets and `startCount` stars.
    void Init(Shared<VEraseRuntimeData> runtime, int ticketCount, int startCount, bool isFirstWin, Callback<> callback);
    bool IsFirstWin() const { return _isFirstWin; }  // nobody asks: the chest of a first win goes by its guest
    void IncreaseYuanBao(int addCount);              // a chest has brought more tickets
    Ref<SceneObject> TicketImage() const { return yuanbaoImageTrans; }
    CLICK(OnContinue);
    float Appear(Callback<> callback = {}) override;
    float Disappear(Callback<> callback = {}, bool needDestroy = true) override;

private:
    ON(GameEvents::FinishM3) { OnContinue(); }
    Routine Enter();

    NODE(SceneObject, yuanbaoTrans, yuanbaoLabelTrans, yuanbaoImageTrans);
    NODE(SceneObject, starTrans, starLabelTrans, starImageTrans, tapToContinue);
    NODE(Text, yuanbaoLabelTxt, starLabelTxt);
    Callback<> _callback;
    bool canTapToContinue = false, _isFirstWin = false;
    int _originTicketCount = 0;
    VEraseStepHelper::Components _comps;
};
}  // namespace VMatch3
