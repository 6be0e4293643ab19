/*
 * Shows how full an album is and hands out its chest. Init sets title, count and bar, and
 * UpdateChest sets the chest by the album's claim state, now and again after loading or claiming.
 * On a click the claim is stored and announced, the items reported meanwhile gather in _paid, and
 * the reward dialog takes them from there.
 */
#include "game/activities/album/VAlbumProgressRewardNode.h"

#include "game/activities/album/VAlbumData.h"
#include "game/activities/chests/VChestRewardDialog.h"
#include "game/playerdata/VUserData.h"
#include "game/tables/VGameTableTools.h"
#include "game/ui/text/VLocalizeLabel.h"

TYPE_NAME(VAlbumProgressRewardNode, "VAlbumProgressRewardNode");

void VAlbumProgressRewardNode::Start() {
    Listen<GameEvents::AlbumLoadingComplete>([this](auto&) {
        // The flag is cleared before UpdateChest reads it, so a claimable chest can now shine.
        // Later events find it false and do nothing.
        if (std::exchange(_waitLoading, false)) UpdateChest();
    });
}

void VAlbumProgressRewardNode::Init(int albumId, bool waitLoading, const std::string& extraTitleId) {
    _albumId = albumId;
    _waitLoading = waitLoading;
    auto album = VTableManager::GetAlbumByID(albumId);
    // Without an album the node still appears if it has a title to show, as on the page that only
    // leads to the collection.
    object->SetActive(album || !extraTitleId.empty());
    if (!album) {
        goProgressRoot->SetActive(false);
        goChest->SetActive(false);
    }
    UpdateSubTitle(album ? album->AlbumTitle : extraTitleId);
    if (!album) return;
    const List<std::string> photos = VGameTableTools::GetPhotosInAlbum(albumId);
    const auto collected =
        std::ranges::count_if(photos, [](auto& id) { return VAlbumData::Current().IsPhotoCollected(id); });
    txtProgress->text = Format("{0}/{1}", collected, photos.Count());
    // 3 of 4 photos fill 0.75 of the bar. The lower bound of 1 keeps an album without photos from
    // dividing by zero.
    imgProgressBar->fill = static_cast<float>(collected) / static_cast<float>(std::max(photos.Count(), 1));
    UpdateChest();
}

void VAlbumProgressRewardNode::UpdateSubTitle(const std::string& textId) {
    VLocalizeLabel::SetText(txtSubtitle, textId);
}

void VAlbumProgressRewardNode::UpdateChest() {
    auto album = VTableManager::GetAlbumByID(_albumId);
    if (!album) return;
    // A full album without a chest is claimed by this very question, so its chest and progress are
    // hidden.
    const auto state = VAlbumData::Current().AlbumClaimState(_albumId);
    goProgressRoot->SetActive(state != VAlbumData::AlbumClaimed);
    goChest->SetActive(state != VAlbumData::AlbumClaimed);
    // A chest that shone before the claim must not go on doing so.
    StopObjectAnimation(goChest);
    if (state == VAlbumData::AlbumNotEnough) cpRewardBubble->InitReward(album->RewardChestId);
    const bool shines = state == VAlbumData::AlbumClaimable && !_waitLoading;
    PlayAppearAnimation([this, shines] {
        if (shines) PlayObjectAnimation(goChest, "full");
    });
}

void VAlbumProgressRewardNode::PlayAppearAnimation(Action then) {
    // The animation plays the first time only; after that the follow-up runs at once.
    if (std::exchange(_hasAppeared, true)) return then();
    PlayAnimation("A_scale_appear2", std::move(then));
}

void VAlbumProgressRewardNode::OnClick() {
    const auto state = VAlbumData::Current().AlbumClaimState(_albumId);
    if (state == VAlbumData::AlbumNotEnough) return cpRewardBubble->Show();
    if (state != VAlbumData::AlbumClaimable) return;
    const int chestId = VTableManager::GetAlbumByID(_albumId)->RewardChestId;
    // Claimed before the event goes out, so whoever asks during it, or clicks again, finds the
    // chest taken.
    VAlbumData::Current().ClaimAlbum(_albumId);
    // Drops items reported outside this claim. The rewards have to arrive during the Send below,
    // because _paid is handed over right after it.
    _paid.clear();
    Send(GameEvents::ClaimAlbumChest::Create(chestId));  // the story gives what is in it
    UpdateChest();
    VChestRewardDialog::Push()->Init(std::exchange(_paid, {}), {.isGranted = true});
}

// Each report becomes an entry of its own; the same item twice is not added up.
void VAlbumProgressRewardNode::On(GameEvents::ManageDialogStoreReward& e) {
    _paid.push_back({.ItemEntry = VTableManager::GetItemByID(e.ItemId), .Count = e.ItemCount});
}
