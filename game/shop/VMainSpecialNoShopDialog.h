// Tells that nothing can be bought at present.
#pragma once
#include "game/ui/VUIManager.h"

class VMainSpecialNoShopDialog : public VGameDialogBase {
public:
    static constexpr const char* KEY_OPENED_TIME = "NO_IAP_TIP_OPENED_TIME";

    static void ShowDialogFromMain();  // once a day; other ways to gems follow it
    static void ShowDialogFromGame();  // whenever gems are missing
    static void PushFollowingDialog();
    void Init(bool isFirstTime) { isFirstTimePopup = isFirstTime; }
    void OnDisappearFinished() override;

private:
    bool isFirstTimePopup = false;
};
