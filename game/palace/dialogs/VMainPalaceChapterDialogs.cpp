/*
 * Fills the dialogs for an announced and for a started chapter, and leads into the palace through
 * enter. The preview works out its texts anew on a timer and when a chapter's state changes, so
 * its Init just stores two ids and draws once. The start dialog is filled once. Both note the
 * chapter's unique id in the palace data when they show it, and both enter only from the callback
 * of PopDialog.
 */
#include "game/palace/dialogs/VMainPalaceChapterDialogs.h"

#include "game/palace/GoWhenDownloaded.h"
#include "game/palace/VPalaceData.h"
#include "game/palace/VPalaceHelper.h"
#include "game/runtime/GameUtils/Text.h"
#include "game/ui/VUIManager.h"
#include "game/ui/text/VLocalizeLabel.h"

TYPE_NAME(VMainPalaceChapterPreviewDialog, "Main_Palace_Chapter_Preview_Dialog");
TYPE_NAME(VMainPalaceChapterStartDialog, "Main_Palace_Chapter_Start_Dialog");

using Preview = VMainPalaceChapterPreviewDialog;

static void enter(int chapterId) {
    Send(PalaceEvents::EnterPalaceMain::Create(PalaceEvents::PalaceEnterReason::HOME, chapterId));
}

// ---- announced ----
void Preview::Start() {
    Repeat(1, [this] { UpdateUi(); });
}

void Preview::Init(int preNoticeChapter, int showChapterId) {
    _preNoticeChapterId = preNoticeChapter;
    _showChapterId = showChapterId;
    UpdateUi();
}

void Preview::UpdateUi() {
    auto row = VTableManager::GetPalaceChapterByID(_preNoticeChapterId);
    if (!row) return;
    VPalaceData& palace = VPalaceHelper::PalaceData();
    palace.ShowChapterPreviewFlag = VPalaceHelper::GetChapterUniqueId(row->Id);
    VLocalizeLabel::SetText(titleText, row->ChapterTitle);
    // ChapterToEnter also decides what the tap does, so the button's words and its action follow
    // one rule.
    VLocalizeLabel::SetText(goText, ChapterToEnter() > 0 ? "TID_CODE_PALACE_CHAPTER_GOTO" : "TID_CODE_PALACE_OK");
    auto chapter = palace.GetPalaceChapter(row->Id);
    const int left = chapter ? VPalaceHelper::GetPalaceChapterStartCountDown(row->Id) : 0;
    countDownObj->SetActive(left > 0);
    if (left > 0) countDownText->text = GameUtils::DurationToHMSOrDayUnified(left);
    // The countdown has run out but the state is still LocalPreNotice. A chapter missing from the
    // palace data has 0 left as well; the test of chapter keeps the usual description for it.
    const bool waitsForNetwork = chapter && left <= 0 && chapter->State() == VPalaceTimeState::LocalPreNotice;
    VLocalizeLabel::SetText(descText, waitsForNetwork ? "TID_CODE_CHAPTER_REVIEW_NET_DESC" : row->ChapterPreviewDesc);
}

int Preview::ChapterToEnter() const {
    // An id that has a row means the map is shown. Otherwise the downloaded resources decide.
    if (VTableManager::GetPalaceChapterByID(_showChapterId)) return -1;
    return VPalaceHelper::CheckCurEnterResourceDownloadedOrReady(true, false);
}

void Preview::OnClickJump() {
    const int chapterId = ChapterToEnter();
    VUIManager::PopDialog(this, loose([chapterId] {
        if (chapterId > 0) enter(chapterId);
    }));
}

// ---- started ----
void VMainPalaceChapterStartDialog::Init(int chapterId) {
    _chapterId = chapterId;
    auto row = VTableManager::GetPalaceChapterByID(chapterId);
    if (!row) return;
    VPalaceHelper::PalaceData().ShowChapterStartFlag = VPalaceHelper::GetChapterUniqueId(chapterId);
    VLocalizeLabel::SetText(titleText, row->ChapterTitle);
    VLocalizeLabel::SetText(descText, row->ChapterDesc);
}

void VMainPalaceChapterStartDialog::OnClickStart() {
    // Holds the id and not the dialog, because it is asked after the dialog has been popped.
    Function<bool()> isReady = [chapterId = _chapterId] {
        return VPalaceHelper::IsCurEnterResourceDownloadedOrReady(chapterId, true, false);
    };
    VUIManager::PopDialog(this, loose([isReady, chapterId = _chapterId] {
        if (isReady()) return enter(chapterId);
        GoWhenDownloaded(isReady, {});  // nothing follows: he enters later, when he likes
    }));
}
