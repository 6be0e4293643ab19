#include "game/activities/streak/VMainConstantWinPalaceDialog.h"

#include "game/activities/streak/VConstantWinPalaceHelper.h"
#include "game/palace/VPalaceData.h"
#include "game/palace/VPalaceHelper.h"
#include "game/ui/VUIManager.h"

TYPE_NAME(VMainConstantWinPalaceDialog, "Main_Palace_Constant_Dialog");

using PalaceStreak = VConstantWinPalaceHelper;

std::string VMainConstantWinPalaceDialog::ActivityTag() const { return PalaceStreak::ActivityTag; }

void VMainConstantWinPalaceDialog::Start() {
    const VConstantWinPalaceData& streak = *PalaceStreak::EventData();
    const auto rows = streak.GetConstantWinEntries();
    ConstantWinStep::ShowAll(Items, rows, streak.GetConstantWinLevel());
    for (int i = 0; i < std::min(Items.Count(), rows.Count()); ++i)
        Items[i]->ShowCurrent(streak.IsCurrent(rows[i], streak.ConstantWinCount()));
    NoConstantWinGo->SetActive(streak.ConstantWinCount() < 1);
    TxtTime->Init(&PalaceStreak::GetCountDown);
}

// None when the chapter's line is done: then the map alone shows what is left.
static void playNextLevel(int chapter) {
    auto next = VPalaceHelper::Progress().TryGetActivatedMainLevel(chapter);
    if (!next || VPalaceHelper::IsPastTheEnd(chapter, next->ToNodeIndexKey())) return;
    Send(PalaceEvents::PalaceClickMainLevel::Create(Palace::NodeKey::Gen(chapter, next->ToNodeIndexKey())));
}

void VMainConstantWinPalaceDialog::OnPlay() {
    if (std::exchange(_hasClickPlay, true)) return;
    const bool standsOverALevelsDialog = VUIManager::FindDialogByName("Main_Palace_Game_Start_Dialog") ||
                                         VUIManager::FindDialogByName("Main_Palace_Game_Restart_Dialog");
    if (standsOverALevelsDialog) return CloseDialog();
    CloseAndPreserveMask([] { playNextLevel(VPalaceHelper::GetMainPlaceDialogChapterId()); });
}
