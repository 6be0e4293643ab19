/*
 * Asks VBattlePassHelper for the current season at each call, so that a dialog hands over only its
 * nodes. Where the season has no picture to give, the node keeps the one it had.
 */
#include "game/activities/pass/PassDialogs.h"

#include "engine/view/Pictures.h"
#include "game/activities/pass/VBattlePassHelper.h"
#include "game/runtime/GameUtils/Images.h"
#include "game/shop/ShopCells.h"
#include "game/ui/VUIManager.h"

Ref<VGameDialogBase> PassDialogs::Open(const std::string& name) {
    return VUIManager::PushDialogIfNotExist<VGameDialogBase>(
        name, {.bundleName = VBattlePassHelper::GetCurBattlePassBundleName()});
}

void PassDialogs::ShowLook(const Ref<Image>& avatar, const Ref<Image>& avatarFrame) {
    const std::string picture = VBattlePassHelper::GetAvatarIcon();
    if (avatar && !picture.empty()) GameUtils::ChangeAvatar(picture, avatar);
    const std::string frame = VBattlePassHelper::GetAvatarFrameIcon();
    if (avatarFrame && !frame.empty()) ShopCells::SetSprite(avatarFrame, frame);
}

void PassDialogs::ShowFreeMoves(const Ref<SceneObject>& root, const Ref<Image>& icon) {
    // The same find serves twice: IsFreeSteps decides from it whether the root is seen, and the
    // icon is replaced only if there is one.
    const auto extra = VBattlePassHelper::HaveExtraPaidChest();
    ShopCells::Show(root, VBattlePassHelper::IsFreeSteps(extra));
    if (extra) ShopCells::SetSprite(icon, extra->ItemEntry->Icon);
}

void PassDialogs::ShowSeason(const Ref<Image>& crown) {
    // The bundle battle_pass_vr, for one, leads to Rooms/event/top_battle_pass_vr.
    const std::string picture = "Rooms/event/top_" + VBattlePassHelper::GetCurBattlePassBundleName();
    if (Pictures::Has(picture)) crown->sprite = picture;
}
