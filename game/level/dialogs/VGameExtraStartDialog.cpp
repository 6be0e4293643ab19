#include "game/level/dialogs/VGameExtraStartDialog.h"

#include "game/activities/extralevel/VExtraLevelHelper.h"
#include "game/tables/VGameTableTools.h"
#include "game/tables/defs/VTableExtraLevelM3.h"

TYPE_NAME(VMatch3::VGameExtraStartDialog, "Game_Extra_Start_Dialog");

namespace VMatch3 {
void VGameExtraStartDialog::Init(VGameMode mode, int id, int, const std::string&) {
    _mode = mode;
    _levelId = id;
    _recommendBooster = nullptr;
    LevelDialogs::Translate(normalLevelTitle, "TID_CODE_EXTRA_LEVEL_TITLE", VExtraLevelHelper::GetIndexByLevelId(id));
    if (auto level = VTableManager::GetExtraLevelM3ByID(id)) {
        _mainLevelFileName = level->ExtraM3File;
        TakePages({VGameTableTools::LoadEraseMap(_mainLevelFileName)});
    }
    InitTargets();
    UpdateBoosters();
}

void VGameExtraStartDialog::StartLevel(bool endLastGame) {
    if (!_clicks.Accepts()) return;
    if (!VExtraLevelHelper::IsEventRunning()) return VExtraLevelHelper::ShowExpiredTips();
    _hasStarted = true;
    PlayAnimation(closeAnimName, [this, endLastGame] {
        Send(GameEvents::ErasePlayExtraLevel::Create(_mainLevelFileName, _levelId, _eraseMapDatas, GetUsedBoosters(),
                                                     endLastGame));
    });
}
}  // namespace VMatch3
