#include "game/account/dialogs/VFacebookGuideDialog.h"

#include "game/runtime/VGameRuntime.h"

TYPE_NAME(VFacebookGuideDialog, "Main_FB_Guide_Dialog");

void VFacebookGuideDialog::Start() { txtFbCoinReward->text = std::to_string(VGameRuntime::GameConfig()->FbGemReward); }
