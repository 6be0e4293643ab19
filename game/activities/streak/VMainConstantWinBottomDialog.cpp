#include "game/activities/streak/VMainConstantWinBottomDialog.h"

#include "game/ui/text/VLocalizeLabel.h"

TYPE_NAME(VMainConstantWinBottomDialog, "Main_Constant_Win_Bottom_Dialog");
TYPE_NAME(VMainConstantWinBottomDialog, "Main_Reduce_Constant_Bottom_Dialog");
TYPE_NAME(VMainConstantWinBottomDialog, "Main_Constant_Win_Reskin_Bottom_Dialog");
TYPE_NAME(VMainConstantWinBottomDialog, "Main_Reduce_Special_Constant_Bottom_Dialog");
TYPE_NAME(VMainConstantWinBottomDialog, "Main_Constant_Clear_Win_Bottom_Dialog");
TYPE_NAME(VMainConstantWinBottomDialog, "Main_Constant_Common_6_Bottom_Dialog");

using Helper = VConstantWinHelper;

void VMainConstantWinBottomDialog::Init(bool success, int level) {
    const auto rows = Helper::GetConstantWinEntries();
    if (!rows.Has(level)) return CloseDialog();
    VLocalizeLabel::SetText(title, success ? "TID_STREAK_LEVEL_UP" : "TID_STREAK_LOST");
    step->Show(rows[level], success ? level : -1, level);
    PlaySound(success ? Format(levelUpSound, std::min(level + 1, 3)) : lostSound);
    PlayAnimation(success ? levelUpClip : lostClip, [this] { CloseDialog(); });
}
