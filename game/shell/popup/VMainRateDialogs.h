// The two questions before a rating: whether the player enjoys the game, and whether he would say so in the store.
#pragma once
#include "game/ui/VGameDialogBase.h"

class VMainRateDialogBase : public VGameDialogBase {
public:
    void Init(Callback<> onCloseCallback) { _onCloseCallback = std::move(onCloseCallback); }

protected:
    // `then` comes when the dialog is gone, and gets the opener's callback.
    void Choose(const char* choice, Callback<Callback<>> then);
    void Decline(const char* choice);

private:
    Callback<> _onCloseCallback;
};

class VMainRateADialog : public VMainRateDialogBase {
public:
    CLICK(OnLoveIt);
    CLICK(OnNotReally) { Decline("enjoy_no"); }
    void OnClose() override { OnNotReally(); }
};

class VMainRateBDialog : public VMainRateDialogBase {
public:
    CLICK(OnRate);
    CLICK(OnNoThanks) { Decline("rate_no"); }
    void OnClose() override { OnNoThanks(); }
};
