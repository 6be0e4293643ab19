// Keeps the player's fingers off while the game waits.
//
//   VGameNetwork::RedeemVerify(code, own([this, waiting = VMainWaitingDialog::Wait()](...) { waiting.End(); ... }));
#pragma once
#include "game/runtime/VComponentBase.h"

class VMainWaitingDialog : public VComponentBase {
public:
    static Hold Wait(const std::string& textId = {});  // none: it says nothing
    static void ShowWaiting(const std::string& textId = {});
    static void HideWaiting();
    static inline int waitingDepth = 0;

protected:
    NODE(SceneObject, rotateObj);
    PROP(float, rotateSpeed) = 360;  // degrees a second, against the clock
    NODE(Text, message);

private:
    void ShowMessage(const std::string& textId);
    void Frame() override;

    static inline Ref<SceneObject> _currentDialog;
};
