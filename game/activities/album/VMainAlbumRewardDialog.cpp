/*
 * Lists the items of one chest and claims it on closing. Init must come first, as it sets both the
 * chest to claim and the time from which OnReward counts.
 */
#include "game/activities/album/VMainAlbumRewardDialog.h"

#include "engine/core/Clock.h"
#include "game/activities/chests/VChestUtils.h"

TYPE_NAME(VMainAlbumRewardDialog, "Main_Album_Reward_Dialog");

void VMainAlbumRewardDialog::Init(int chestId) {
    _chestId = chestId;
    _openTime = Clock::realTime;
    Ref<VSimpleRewardItem> last;
    for (const VChestRewardItem& item : VChestUtils::GenerateChestItems(chestId)) {
        last = VSimpleRewardItemExtension::Create(rewardTemplate, rtfRewardRoot);
        last->Init(item.ItemEntry->Id, item.Count, true);
    }
    // No item follows the last one, so its plus goes. A chest without items leaves last empty.
    if (last) last->SetPlus(false);
    rewardTemplate->object->SetActive(false);
    goChest->SetActive(true);
}

void VMainAlbumRewardDialog::OnReward() {
    constexpr double timeToLook = 3;
    // Earlier taps do nothing; the dialog stays open.
    if (Clock::realTime - _openTime > timeToLook) OnClose();
}

void VMainAlbumRewardDialog::OnClose() {
    if (isClosing) return;  // it pays once
    // Taken out before it is called, so it runs once at most, and ahead of the claim.
    if (auto then = std::exchange(closeCallBack, nullptr)) then();
    Send(GameEvents::ClaimAlbumChest::Create(_chestId));
    VGameDialogBase::OnClose();
}
