// Asks before gems are paid for a look. NOT THERE YET: its own looks, and the video that it offers beside.
#pragma once
#include "game/ui/VGameDialogBase.h"

class VMainVideoFurnitureConfirmDialog : public VGameDialogBase {
public:
    void Init(Callback<> confirm, Callback<> cancel, int price) {
        _confirm = std::move(confirm);
        _cancel = std::move(cancel);
        priceText->text = std::to_string(price);
    }
    CLICK(OnConfirm) { answer(_confirm); }
    void OnClose() override { answer(_cancel); }

private:
    void answer(Callback<> chosen) {
        _confirm = _cancel = nullptr;
        CloseDialog();
        chosen();
    }

    NODE(Text, priceText);
    Callback<> _confirm, _cancel;
};
