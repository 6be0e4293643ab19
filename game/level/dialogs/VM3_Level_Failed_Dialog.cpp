#include "game/level/dialogs/VM3_Level_Failed_Dialog.h"

TYPE_NAME(VM3_Level_Failed_Dialog, "Game_Level_Failed_Dialog");

void VM3_Level_Failed_Dialog::Init(float showtime, bool isUnlimited, Callback<> callback) {
    unlimited->SetActive(isUnlimited);
    normal->SetActive(!isUnlimited);
    Delay(showtime, [this, callback] {
        OnClose();
        callback();
    });
}
