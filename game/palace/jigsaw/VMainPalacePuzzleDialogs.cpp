#include "game/palace/jigsaw/VMainPalacePuzzleDialogs.h"

#include "game/activities/VActivityHelper.h"
#include "game/palace/jigsaw/VJigsawData.h"
#include "game/palace/jigsaw/VJigsawHelper.h"
#include "game/palace/jigsaw/VMainPalacePuzzleDialog.h"
#include "game/runtime/VGameRuntime.h"
#include "game/ui/VUIManager.h"
#include "game/ui/text/VLocalizeLabel.h"

TYPE_NAME(VMainPalacePuzzleStartDialog, "Main_Palace_Puzzle_Start_Dialog");
TYPE_NAME(VMainPalacePuzzleEndDialog, "Main_Palace_Puzzle_End_Dialog");
TYPE_NAME(VMainPalaceQuestNotificationDialog, VMainPalaceQuestNotificationDialog::Template);

// ---- its start ----
void VMainPalacePuzzleStartDialog::Start() {
    txtTime->Init([] { return VActivityHelper::GetActivityEndCountdown(VJigsawHelper::activityTag); });
}

void VMainPalacePuzzleStartDialog::OnClickGo() {
    CloseDialog();
    VMainPalacePuzzleDialog::Show();
}

// ---- its end ----
void VMainPalacePuzzleEndDialog::Start() {
    const bool isFinished = VJigsawHelper::IsJigsawFinish();
    VLocalizeLabel::SetText(
        txtTitle, isFinished ? "TID_CODE_PALACE_JIGSAW_PUZZLE_END_TITLE2" : "TID_CODE_PALACE_JIGSAW_PUZZLE_END_TITLE1");
    VLocalizeLabel::SetText(
        txtDesc, isFinished ? "TID_CODE_PALACE_JIGSAW_PUZZLE_END_DESC2" : "TID_CODE_PALACE_JIGSAW_PUZZLE_END_DESC1");
}

// ---- a quest is done ----
Ref<VMainPalaceQuestNotificationDialog> VMainPalaceQuestNotificationDialog::Show() {
    auto banner = VUIManager::PushDialog<VMainPalaceQuestNotificationDialog>(Template);
    banner->Init();
    return banner;
}

void VMainPalaceQuestNotificationDialog::Init() {
    VJigsawData& record = VJigsawHelper::JigsawData();
    if (auto quest = record.RewardIsAvailableAndPromptable(VJigsawHelper::PalaceJigsawId))
        if (auto row = VTableManager::GetPalaceQuestByID(quest->_quest)) imgQuestIcon->sprite = row->QuestIcon;
    record.SetRewardPrompted(VJigsawHelper::PalaceJigsawId);
    Delay(VGameRuntime::GameConfig()->DailyQuestUiDisplay, [this] { CloseDialog(); });
}

void VMainPalaceQuestNotificationDialog::OnClick() {
    CloseDialog();
    VMainPalacePuzzleDialog::Show();
}
