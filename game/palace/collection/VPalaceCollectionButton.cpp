/*
 * Shows, hides and animates the entrance, and opens the album from it. Init decides from the
 * pieces owned and the downloaded resources whether it is seen. A first piece takes another path,
 * in two events that share _isFirstShow: ShowCollectionEntrance arms it, and
 * CollectionEntranceAppearAnim uses it up.
 */
#include "game/palace/collection/VPalaceCollectionButton.h"

#include "game/palace/GoWhenDownloaded.h"
#include "game/palace/VPalaceCollectionData.h"
#include "game/palace/VPalaceHelper.h"
#include "game/palace/collection/VMainPalaceCollectionDialog.h"
#include "game/palace/collection/VPalaceCollectionTarget.h"

TYPE_NAME(VPalaceCollectionButton, "VPalaceCollectionButton");
FLY_TARGET(VPalaceCollectionTarget);

using Entrance = VPalaceCollectionButton;

static bool isReady() { return VPalaceHelper::IsCollectionResourceDownloadedOrReady(true); }

void Entrance::Init() {
    const bool hasAny = !VPalaceCollectionData::Current().CollectionIds().Empty();
    object->SetActive(hasAny && isReady());
    ShowRedPoint();
}

void Entrance::ShowRedPoint() {
    redPoint->SetActive(
        VPalaceCollectionData::Current().HasChapterCollectionUnclaimedAllPalace(VPalaceHelper::CurPalaceId()));
}

void Entrance::On(PalaceEvents::ShowCollectionEntrance&) {
    _isFirstShow = true;
    object->SetActive(true);
    // The object is active but its root stays hidden until the appear event.
    root->SetActive(false);
    ShowRedPoint();
}

void Entrance::On(PalaceEvents::CollectionEntranceAppearAnim&) {
    // The exchange clears the flag, so an appear event without a ShowCollectionEntrance before it
    // does nothing.
    if (!std::exchange(_isFirstShow, false)) return;
    root->SetActive(true);
    PlayAnimation("main_palace_button_appear");
}

void Entrance::OnClick() {
    // The chapter is read at the tap, the palace only when the album opens.
    GoWhenDownloaded(&isReady, loose([chapterId = VPalaceHelper::GetCurPalaceChapterIdByDialog()] {
        VMainPalaceCollectionDialog::Open(VPalaceHelper::CurPalaceId(), chapterId);
    }));
}
