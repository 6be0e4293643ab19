// Says something, and tells which button was pressed: 0 for the only or the left one, 1 for the right one. Whoever
// shows it writes its texts.
#pragma once
#include "game/ui/VGameDialogBase.h"

class VCommonMessageDialog : public VGameDialogBase {
public:
    static constexpr int CLOSE_INDEX = -1;  // the close button, the background and the back key

    static Ref<VCommonMessageDialog> Show(bool isTwoButton, Callback<int> callback);
    // isNoPop: the home screen's elements stay where they are.
    static Ref<VCommonMessageDialog> Show(bool isTwoButton, bool showClose, Callback<int> callback, bool isTop = false,
                                          bool isNoPop = false);
    void OnButton(int index);
    void DisableBackKey() { _responseBackKey = false; }
    void OnBackKey() override;

    NODE(Text, titleLabel, messageLabel, buttonOneLabel, buttonLeftLabel, buttonRightLabel);
    NODE(SceneObject, titleBar, buttonOne, buttonTwo, closeButtonGo);
    NODE(Button, backgroupButton);
    bool autoCloseWhenConfirm = true;  // else it stays after button 0

private:
    CLICK(OnFirstButton) { OnButton(0); }
    CLICK(OnSecondButton) { OnButton(1); }
    CLICK(OnCloseButton) { OnButton(CLOSE_INDEX); }
    Callback<int> _callback;
    bool _responseBackKey = true;
};
