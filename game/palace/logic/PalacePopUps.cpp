// What the palace shows unasked: the news of a season and of its chapters, and their packs. The news note that they
// were seen, so each comes once; a pack comes once a day.
#include "game/palace/VPalaceData.h"
#include "game/palace/VPalaceDialogHelper.h"
#include "game/palace/VPalaceHelper.h"
#include "game/palace/logic/VPalaceLogic.h"
#include "game/palace/packs/VPalacePackageHelper.h"
#include "game/playerdata/VUserData.h"
#include "game/shell/popup/OfferPopDialog.h"

using Dialog = Ref<VGameDialogBase>;
using Palaces = VPalaceHelper;

// Who has not been on the map yet is not told of its chapters.
static bool knowsTheMap() {
    const VPalaceData& palace = Palaces::PalaceData();
    return palace.ShowChapterStartFlag != 0 || palace.IsEnterPalaceMain;
}

static Dialog showChapterStart() {
    const VPalaceData& palace = Palaces::PalaceData();
    auto chapter = Palaces::GetNewestRunningPalaceChapter();
    if (!chapter || !chapter->IsNew() || !knowsTheMap() || !Palaces::IsPalaceRunning()) return nullptr;
    const int chapterId = chapter->PalaceChapterId(), uniqueId = Palaces::GetChapterUniqueId(chapterId);
    if (uniqueId <= palace.ShowChapterStartFlag ||
        !Palaces::IsCurEnterResourceDownloadedOrReady(chapterId, true, false))
        return nullptr;
    return VPalaceDialogHelper::ShowChapterStartDialogs(chapterId);
}

static Dialog showChapterPreview() {
    VPalaceData& palace = Palaces::PalaceData();
    auto chapter = palace.GetPreNoticePalaceChapter();
    if (!chapter || !knowsTheMap()) return nullptr;
    const int chapterId = chapter->PalaceChapterId(), uniqueId = Palaces::GetChapterUniqueId(chapterId);
    if (uniqueId <= palace.ShowChapterPreviewFlag) return nullptr;
    return VPalaceDialogHelper::ShowChapterPreviewsDialogs(chapterId, -1, nullptr);
}

// For who cannot play there yet.
static Dialog showSeasonPreview() {
    const int palaceId = Palaces::CurPalaceId(), level = VUserData::Current()->GetLevel();
    const VPalaceTimeState state = Palaces::CurPalaceTimeState();
    auto row = VTableManager::GetPalaceByID(palaceId);
    if (!row || Palaces::PalaceData().IsCurRecordPreviewFlag()) return nullptr;
    if (Palaces::GetPalaceEndCountDownForId(palaceId, false) <= static_cast<float>(row->FinishCountDown))
        return nullptr;
    const bool isDue = (IsPreNoticeState(state) && level >= row->PreviewPopLevel) ||
                       (IsRunningState(state) && level >= row->PreviewLevel && level < row->UnlockLevel);
    Dialog dialog = isDue ? VPalaceDialogHelper::ShowPreviewsDialog() : nullptr;
    if (dialog)
        // The palace's buttons look anew then, so its state is told although it has not changed.
        dialog->ClosedEvent += loose([] {
            const VPalaceTimeState now = Palaces::CurPalaceTimeState();
            Send(PalaceEvents::PalaceStateUpdated::Create(Palaces::CurPalaceId(), now, now));
        });
    return dialog;
}

static Dialog showPack() {
    using Packs = Palace::VPalacePackageHelper;
    auto chapterId = Packs::PackageDialogIsAvailable() ? Packs::GetActivatedPackage() : std::nullopt;
    if (!chapterId || !Palaces::PalaceData().PackageData.TryPopChapterIapPackageDialog()) return nullptr;
    return Packs::ShowPackageDialog(*chapterId);
}

void VPalaceLogic::OfferPopUps() {
    OfferPopDialog(this, VPopEvent::palace_pack, showPack);
    OfferPopDialog(this, VPopEvent::palace_main_preview, showSeasonPreview);
    OfferPopDialog(this, VPopEvent::palace_chapter_preview, showChapterPreview);
    OfferPopDialog(this, VPopEvent::palace_chapter_start, showChapterStart);
}
