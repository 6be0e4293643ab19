#include "game/account/dialogs/VFacebookGuideDialog.h"

#include "game/runtime/VGameRuntime.h"

TYPE_NAME(VFacebookGuideDialog, "Main_FB_Guide_Dialog");

// The build checks that this is what is paid, MobileBindRewardGem.
void VFacebookGuideDialog::Start() { txtFbCoinReward->text = std::to_string(VGameRuntime::GameConfig()->FbGemReward); }
