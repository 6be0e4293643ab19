#include "game/palace/dialogs/VMainPalacePreviewDialog.h"

#include "game/palace/VPalaceData.h"
#include "game/palace/VPalaceDialogHelper.h"
#include "game/palace/VPalaceHelper.h"
#include "game/ui/text/VLocalizeLabel.h"

TYPE_NAME(VMainPalacePreviewDialog, VMainPalacePreviewDialog::TemplateName);

using Palaces = VPalaceHelper;

static int chapterToEnter() { return Palaces::CheckCurEnterResourceDownloadedOrReady(true, false); }

void VMainPalacePreviewDialog::UpdateUi() {
    const VPalaceTimeState state = Palaces::CurPalaceTimeState();
    auto season = VTableManager::GetPalaceByID(Palaces::CurPalaceId());
    openTipObj->SetActive(false);
    if (!season || (!IsRunningState(state) && !IsPreNoticeState(state))) return;
    Palaces::PalaceData().RecordTriggerPreview(season->Id);
    const bool isOpen = Palaces::IsPalaceRunning(), canEnter = isOpen && chapterToEnter() > 0;
    openTipObj->SetActive(canEnter);
    descText->object->SetActive(!canEnter);
    const bool waitsForNetwork =
        state == VPalaceTimeState::LocalPreNotice && Palaces::CurrentPalaceStartCountDown() <= 0;
    if (isOpen)
        VLocalizeLabel::SetText(descText, "TID_CODE_PALACE_HAS_START_RES");
    else if (waitsForNetwork)
        VLocalizeLabel::SetText(descText, "TID_CODE_PALACE_HAS_START_NET");
    else
        VLocalizeLabel::SetText(descText, season->PreviewDesc, season->UnlockLevel);
}

// In a story the chapter follows at once.
void VMainPalacePreviewDialog::OnClose() {
    const int chapterId = _isStoryTrigger && Palaces::IsPalaceRunning() ? chapterToEnter() : -1;
    if (chapterId < 1) return VGameDialogBase::OnClose();
    CloseAndPreserveMask(loose([chapterId] { VPalaceDialogHelper::ShowChapterStartDialogs(chapterId); }));
}
