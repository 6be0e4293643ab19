/*
 * Shows what a reached chest holds, and grants it when the dialog closes, not when it opens. Init
 * reads the chest index stored in the room, generates and lists the rewards, and hangs the
 * granting on ClosedEvent. The opener is answered last, after any avatar dialog has closed.
 */
#include "game/room/dialogs/VMainRoomCompleteRewardDialog.h"

#include "game/activities/chests/ChestRewards.h"
#include "game/activities/chests/VChestUtils.h"
#include "game/home/chapters/VRoomChapterHelper.h"
#include "game/home/records/VRoomData.h"
#include "game/room/dialogs/VMainFurnitrueRateRewardDialog.h"
#include "game/runtime/GameUtils/Images.h"
#include "game/shell/profile/VMainChangeNewAvatarDialog.h"
#include "game/ui/VUIManager.h"

TYPE_NAME(VMainRoomCompleteRewardDialog, "Main_Room_Complete_Reward_Dialog");

static void presentAvatars(const ChestRewards::Items& rewards, const Callback<bool>& done) {
    auto avatars = GameUtils::ChestHasAvatarOrFrame(rewards);
    // With no avatar or frame the answer goes out at once; otherwise it waits for the avatar
    // dialog to close.
    if (avatars.empty()) return done(true);
    auto dialog = VUIManager::PushDialog<VMainChangeNewAvatarDialog>("Main_Change_New_Avatar_Dialog");
    if (auto progress = VUIManager::FindDialogByName(VMainFurnitrueRateRewardDialog::TemplateName))
        progress.as<VMainFurnitrueRateRewardDialog>()->BgMask->object->SetActive(false);
    dialog->Init(avatars);
    dialog->ClosedEvent += loose([done] { done(true); });
}

void VMainRoomCompleteRewardDialog::Init(Callback<bool> closeCallBack) {
    _openTime = Clock::realTime;
    Ref<VRoomData> room = VRoomChapterHelper::OwnShownRoom();
    // A negative index means that no chest is open.
    if (!room || room->RoomDecorationProgress() < 0) {
        ClosedEvent += loose([closeCallBack] { closeCallBack(false); });
        return CloseDialog();
    }

    int chestId = room->entry()->GetProgressChestByIndex(room->RoomDecorationProgress());
    // Generated once and captured below, so the items granted are the ones listed.
    auto rewards = VChestUtils::GenerateChestItems(chestId);
    rewardTemplate->object->SetActive(false);
    for (int i = 0; i < rewards.Count(); ++i) {
        // With three rewards the cells get true, true and false.
        bool moreFollow = i + 1 < rewards.Count();
        auto cell = VSimpleRewardItemExtension::Create(rewardTemplate, rtfRewardRoot);
        cell->Init(rewards[i].ItemEntry->Id, rewards[i].Count, moreFollow);
    }
    ClosedEvent += loose([=] {
        if (!room) return closeCallBack(false);  // the save that took its place pays what is due in it
        // The index is tested and then closed before the grant, so a chest already closed is not
        // paid again.
        if (room->RoomDecorationProgress() >= 0) {
            room->CloseRoomDecorationProgress();
            constexpr double first = 0.1;
            ChestRewards::FlyOneByOne(ChestRewards::Grant(rewards, "decoration_finish"), first);
        }
        presentAvatars(rewards, closeCallBack);
    });

    bool complete = room->AllDecoratedAndSelectId();
    goCompleteTitle->SetActive(complete);
    goProgressTitle->SetActive(!complete);
    closeAnimName = complete ? CompleteDisappearAnimationName : ProgressDisappearAnimationName;
    PlayAnimation(complete ? CompleteAppearAnimationName : ProgressAppearAnimationName);
}

void VMainRoomCompleteRewardDialog::OnReward() {
    constexpr double appearing = 1.5;  // seconds
    // Taps in the first 1.5 seconds are dropped, which lets the rewards appear before they can be
    // collected.
    if (Clock::realTime - _openTime >= appearing) CloseDialog();
}
