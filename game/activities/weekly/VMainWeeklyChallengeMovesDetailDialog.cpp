#include "game/activities/weekly/VMainWeeklyChallengeMovesDetailDialog.h"

#include "game/runtime/VGameRuntime.h"
#include "game/ui/text/VLocalizeLabel.h"

TYPE_NAME(VMainWeeklyChallengeMovesDetailDialog, "Main_Weekly_Challenge_Moves_Detail_Dialog");

void VMainWeeklyChallengeMovesDetailDialog::Start() {
    VLocalizeLabel::SetText(labelStart, "TID_UI_MOVE_DETAIL_METHOD_1", VGameRuntime::GameConfig()->WeeklyChStartMoves);
    VLocalizeLabel::SetText(labelWait, "TID_WEEKLY_MOVES_WAIT", VGameRuntime::GameConfig()->WeeklyChStageClearNum);
}
