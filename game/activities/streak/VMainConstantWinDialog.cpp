#include "game/activities/streak/VMainConstantWinDialog.h"

#include "game/activities/streak/VUserConstantWinData.h"
#include "game/ui/text/VLocalizeLabel.h"

TYPE_NAME(VMainConstantWinDialog, "Main_Constant_Win_Dialog");
TYPE_NAME(VMainConstantWinDialog, "Main_Reduce_Constant_Dialog");
TYPE_NAME(VMainConstantWinDialog, "Main_Constant_Win_Reskin_Dialog");
TYPE_NAME(VMainConstantWinDialog, "Main_Specific_Reduce_Constant_Dialog");
TYPE_NAME(VMainConstantWinDialog, "Main_Pre_Clear_Constant_Dialog");
TYPE_NAME(VMainConstantWinDialog, "Main_Special_Common_6_Constant_Dialog");

using Helper = VConstantWinHelper;

static const char* textOf(VConstantWinType kind) {
    if (kind == VConstantWinType::PRECLEAR) return "TID_STREAK_CLEAR_DESC";
    return Helper::IsReducing(kind) ? "TID_STREAK_REDUCE_DESC" : "TID_STREAK_DESC";
}

void VMainConstantWinDialog::Start() {
    VLocalizeLabel::SetText(desc, textOf(Helper::Data().winType()));
    txtTime->Init(&Helper::GetEndCountdown);
    Listen<ConstantWinProp::ConstantWinCount>([this](auto&) { ShowLevels(); });
}

void VMainConstantWinDialog::ShowLevels() {
    const auto rows = Helper::GetConstantWinEntries();
    const int reached = Helper::GetConstantWinLevel(Helper::GetConstantWinCount());
    for (int level = 0; level < steps.Count(); ++level) {
        steps[level]->object->SetActive(level < rows.Count());
        if (level < rows.Count()) steps[level]->Show(rows[level], reached, level);
    }
}
