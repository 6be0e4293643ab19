#include "game/palace/VPalaceDialogHelper.h"

#include "game/palace/VPalaceHelper.h"
#include "game/palace/dialogs/VMainPalaceChapterDialogs.h"

using Dialogs = VPalaceDialogHelper;

bool Dialogs::HasPalaceDialog(const std::string& name) { return HasTemplate(PalaceDialogPathPrefix() + "/" + name); }

Ref<VGameDialogBase> Dialogs::ShowPreviewsDialog() {
    auto palace = VTableManager::GetPalaceByID(VPalaceHelper::CurPalaceId());
    return palace ? VUIManager::PushDialog<VGameDialogBase>(palace->PreviewDialog) : nullptr;
}

Ref<VGameDialogBase> Dialogs::ShowChapterPreviewsDialogs(int preChapterId, int showChapterId,
                                                         Ref<Palace::IPalaceMap> /*imap*/) {
    auto chapter = VTableManager::GetPalaceChapterByID(preChapterId);
    if (!chapter) return nullptr;
    auto dialog = VUIManager::PushDialog<VMainPalaceChapterPreviewDialog>(chapter->ChapterPreviewDialog);
    dialog->Init(preChapterId, showChapterId);
    return dialog;
}

Ref<VGameDialogBase> Dialogs::ShowChapterStartDialogs(int palaceChapterId) {
    auto chapter = VTableManager::GetPalaceChapterByID(palaceChapterId);
    if (!chapter) return nullptr;
    auto dialog = PushPalaceDialog<VMainPalaceChapterStartDialog>(chapter->ChapterStartDialog);
    dialog->Init(palaceChapterId);
    return dialog;
}
