/*
 * Both dialogs let their base set itself up from the runtime, then have showRole put the role of
 * the level's chapter under roleRootTrans.
 */
#include "game/palace/dialogs/VGamePalaceFailDialog.h"

#include "game/match3/game/VEraseMapExtraData.h"
#include "game/match3/game/VEraseRuntimeData.h"
#include "game/palace/VPalaceDialogHelper.h"

TYPE_NAME(VGamePalaceFailDialog, "Game_Palace_Fail_Dialog");
TYPE_NAME(VGamePalaceExitDialog, "Game_Palace_Exit_Dialog");

static void showRole(const VMatch3::VEraseRuntimeData& runtime, const Ref<SceneObject>& root) {
    const auto& node = runtime.extraMapData->extraInfo;
    // Without extraInfo no chapter is known, and chapter 1 stands in.
    VPalaceDialogHelper::SetGamePalaceRoleObj(node ? node->palaceChapterId : 1, root);
}

void VGamePalaceFailDialog::Init(Shared<VMatch3::VEraseRuntimeData> runtime, Callback<bool> answer) {
    // Only the answer is moved on; the runtime is still read on the next line.
    VM3GameContinueDialog::Init(runtime, std::move(answer));
    showRole(*runtime, roleRootTrans);
}

void VGamePalaceExitDialog::Init(Shared<VMatch3::VEraseRuntimeData> runtime) {
    VM3EndGameDialog::Init(runtime);
    showRole(*runtime, roleRootTrans);
}
