// Says something, and tells which button was pressed. NOT THERE YET: the second button and the one that closes it.
#pragma once
#include "game/ui/VGameDialogBase.h"

class VCommonMessageDialog : public VGameDialogBase {
public:
    static Ref<VCommonMessageDialog> Show(bool isTwoButton, Callback<int> callback);
    void DisableBackKey() { _responseBackKey = false; }
    void OnBackKey() override;
    NODE(SceneObject, titleBar);
    NODE(Text, messageLabel, buttonOneLabel);
    NODE(Button, backgroupButton);

private:
    CLICK(OnButton);
    Callback<int> _callback;
    bool _responseBackKey = true;
};
