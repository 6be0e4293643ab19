// Tells a minor how long he may still play, or that he may not now. The latter cannot be dismissed.
#pragma once
#include "game/account/certification/VCertificationHelper.h"
#include "game/runtime/Clocks.h"
#include "game/ui/VGameDialogBase.h"

class VMainUnderAgeTipsDialog : public VGameDialogBase {
public:
    static constexpr const char* TemplateName = "Main_Under_Age_Tips_Dialog";
    void Init(UnderAgeTipType type);
    UnderAgeTipType TipType() const { return _tipType; }
    CLICK(OnClickLogin);  // where no login may be offered it quits

private:
    void StartCountDown();
    bool UpdateCountDownUi();  // true when it has ended
    void StopSchedule() { _loopedCallback.Stop(); }

    NODE(Text, titleText, descText, timeText, loginBtnText);
    NODE(Button, okBtn, loginBtn, closeBtn);
    NODE(SceneObject, timeObj);
    UnderAgeTipType _tipType{};
    bool _offersLogin = false;
    LocalDate halfEndTime;
    RoutineHandle _loopedCallback;
};
