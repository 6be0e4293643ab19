#include "game/activities/streak/VGameConstantWinPreClearDialog.h"

#include "game/activities/streak/VConstantWinHelper.h"
#include "game/ui/text/VLocalizeLabel.h"

TYPE_NAME(VGameConstantWinPreClearDialog, "Game_Clear_Constant_Win_Dialog");

void VGameConstantWinPreClearDialog::InitBoosters(const Cells& cells) {
    const int count = VConstantWinHelper::GetConstantWinCount();
    const int level = std::clamp(VConstantWinHelper::GetConstantWinLevel(count), 0, Boosters.Count() - 1);
    VLocalizeLabel::SetText(wins, "TID_CODE_SHARE_CONSTANT", count);
    for (int i = 0; i < Boosters.Count(); ++i) Boosters[i]->SetActive(i == level);
    for (auto& [cell, element] : cells) AddBoosterTransform(cell, Boosters[level]);
}
