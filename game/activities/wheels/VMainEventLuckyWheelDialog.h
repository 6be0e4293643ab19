// The lucky wheel of the event. It can be turned for nothing every few minutes; when it is empty the next one takes its
// place, and after the last one the dialog closes.
#pragma once
#include "game/activities/wheels/VBaseWheelDialog.h"

class VMainEventLuckyWheelDialog : public VBaseWheelDialog {
public:
    void Init();
    void OnClickSpin() override;

private:
    std::string ActivityTag() const override;
    ON(LuckyWheelEvent::OpenActivity) { _awaitClose = false; }
    ON(LuckyWheelEvent::CloseActivity) { _awaitClose = true; }

    void RefreshButtons() override;
    void EndOfShow() override;
    const char* ClipOfMainReward() const override { return "wheel_stop"; }  // no great finish: other wheels follow
    void Enabled() override;
    void Tick();

    NODE(Text, buttonDescGrayText, txtRemainNum);
    NODE(SceneObject, spinButton, btnGray, goTextRoot);
    bool _hasNewWheel = false;
    bool _awaitClose = false;  // the event is over: closes when no turn is left
};
