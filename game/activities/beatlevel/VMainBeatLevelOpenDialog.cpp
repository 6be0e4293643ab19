#include "game/activities/beatlevel/VMainBeatLevelOpenDialog.h"

#include "game/activities/beatlevel/VBeatLevelData.h"
#include "game/activities/beatlevel/VBeatLevelHelper.h"
#include "game/activities/chests/ChestRewards.h"
#include "game/activities/chests/VChestUtils.h"
#include "game/ui/text/VLocalizeLabel.h"

TYPE_NAME(VMainBeatLevelOpenDialog, "Main_Beat_Level_Open_Dialog");
TYPE_NAME(VMainBeatLevelOpenDialog, "Main_Beat_Level_Common_Reskin_Dialog");

using Helper = VBeatLevelHelper;

void VMainBeatLevelOpenDialog::Init(bool needPlayLevel, Callback<> closed) {
    VBeatLevelDialog::Init(needPlayLevel, std::move(closed));
    timeRoot->object->SetActive(!Helper::Is(Helper::BEATLEVEL_NEWER));
    const std::string text = Helper::IsCommonReskin() ? "TID_CODE_BEAT_LEVEL_RESKIN_DESC" : "TID_CODE_BEAT_LEVEL_DESC";
    const int missing = Helper::GetBeatLevelTotalCount() - Helper::BeatLevelData().passNum();
    VLocalizeLabel::SetText(desc, needPlayLevel ? text : text + "_2", missing);
    const auto chest = VTableManager::GetChestByID(Helper::GetBeatLevelChestId(0));
    ChestRewards::FillCells(VChestUtils::AllThatMayCome(chest), rewardTemplate, rewardGrid);
    rewardTemplate->object->SetActive(false);
}
