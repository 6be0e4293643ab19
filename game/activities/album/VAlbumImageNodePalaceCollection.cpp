/*
 * Puts a way into the palace's collection on an album page. A click closes the manage dialog
 * first, then waits for the collection's resources and opens it at a chapter that
 * ShowCollectionDialog may still change. The dot is refreshed with the node and when a collection
 * chest is opened.
 */
#include "game/activities/album/VAlbumImageNodePalaceCollection.h"

#include "game/palace/GoWhenDownloaded.h"
#include "game/palace/VPalaceCollectionData.h"
#include "game/palace/VPalaceHelper.h"
#include "game/palace/collection/VMainPalaceCollectionDialog.h"

TYPE_NAME(VAlbumImageNodePalaceCollection, "VAlbumImageNodePalaceCollection");

using Entrance = VAlbumImageNodePalaceCollection;

void Entrance::Init(int palaceChapterId, int pageIndex, bool isPureCollectionEntrance) {
    PalaceChapterId = palaceChapterId;
    _pageIndex = pageIndex;
    IsPureCollectionEntrance = isPureCollectionEntrance;
}

void Entrance::UpdateTipsDot() {
    dotTips->SetActive(
        VPalaceCollectionData::Current().HasChapterCollectionUnclaimedAllPalace(VPalaceHelper::PalaceId));
}

void Entrance::UpdateUi() {
    UpdateTipsDot();
    // On a page of its own there is no album, and the tab's ChangePage leaves the reward bar
    // alone, so its title is sent from here.
    if (IsPureCollectionEntrance)
        Send(GameEvents::EventRefreshAlbumRewardBar::Create(true, -1, "TID_UI_PALACE_COLLECTION_TITLE"));
}

void Entrance::OnClick() {
    auto isReady = [] { return VPalaceHelper::IsCollectionResourceDownloadedOrReady(true); };
    // The chapter is copied and the method is static, so opening needs nothing of this node after
    // the dialog has closed.
    auto show = loose([chapterId = PalaceChapterId] { ShowCollectionDialog(chapterId); });
    Send(GameEvents::CloseManageDialog::Create(loose([=] { GoWhenDownloaded(isReady, show); }), false));
}

// Of a season that is over only the chapters with pieces are shown: the last of them, when this one has none.
void Entrance::ShowCollectionDialog(int palaceChapterId) {
    const auto& pieces = VPalaceCollectionData::Current().CollectionIds();
    // With pieces for chapters 1 and 3, asking for 4 opens 3, the last match in the table's order.
    // The -1 of an entrance without a chapter goes the same way.
    if (VPalaceHelper::IsPalaceExpired(VPalaceHelper::PalaceId) && !pieces.Has(palaceChapterId))
        for (auto chapter : VTableManager::GetPalaceChapter().entries)
            if (pieces.Has(chapter->Id)) palaceChapterId = chapter->Id;
    VMainPalaceCollectionDialog::Open(VPalaceHelper::PalaceId, palaceChapterId);
}
