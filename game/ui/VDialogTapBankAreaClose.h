// Beside a popup's dialog: a tap outside the popup closes it. No screen has one yet.
#pragma once
#include "game/ui/VGameDialogBase.h"

class VDialogTapBankAreaClose : public VComponentBase {
public:
    PROP(bool, isClickClose) = true;
    const Ref<Button>& TapBtn() const { return _tapBtn; }  // from its first frame on

private:
    void Wake() override;
    void Start() override;

    Ref<VGameDialogBase> _dialog;
    Ref<Button> _tapBtn;
};
