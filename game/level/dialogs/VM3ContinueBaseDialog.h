// What all offers to go on share: the price, paying it, the video and giving up. The mode adds the moves or seconds.
// The opener is answered at most once, after the dialog has gone.
#pragma once
#include "game/level/dialogs/DialogParts.h"
#include "game/ui/VUIManager.h"

class VM3ContinueBaseDialog : public VGameDialogBase {
public:
    virtual void Init(Shared<VMatch3::VEraseRuntimeData> runtime, Callback<bool> answer);
    CLICK(OnPurchase, virtual);
    CLICK(OnWatchRV);
    void OnClose() override;

protected:
    virtual void PurchaseCallback() {}  // the gems are paid
    // True for a click too soon after the last one; it notes any other.
    bool ButtonClickInterval() { return !_clicks.Accepts(); }
    void GrantContinue();
    // `watchVideoContinue`: whether he goes on, also when he has paid for it.
    void DoCallback(bool watchVideoContinue) { std::exchange(callback, nullptr)(watchVideoContinue); }
    void ContinueTimesBI(const std::string& key) const;

    Row<VTableM3TimesPrice::Entry> entry;
    Shared<VMatch3::VEraseRuntimeData> runtimeData;
    Callback<bool> callback;

private:
    LevelDialogs::ClickGuard _clicks{2};
};
