#include "game/activities/luckydraw/LuckyDrawDialogs.h"

#include "game/activities/luckydraw/VLuckyDrawData.h"
#include "game/activities/luckydraw/VMainPalaceLuckyDrawDialog.h"
#include "game/runtime/GameUtils/Text.h"
#include "game/ui/VUIManager.h"
#include "game/ui/text/VLocalizeLabel.h"

TYPE_NAME(VMainPalaceLuckyDrawStartDialog, "Main_Palace_Lucky_Draw_Start_Dialog");
TYPE_NAME(VMainPalaceLuckyDrawHelpDialog, "Main_Palace_Lucky_Draw_Help_Dialog");
TYPE_NAME(VMainPalaceLuckyDrawGetAllDialog, "Main_Palace_Lucky_Draw_Get_All_Dialog");
TYPE_NAME(VLuckyDrawHelpRewardItem, "VLuckyDrawHelpRewardItem");

using Draw = VLuckyDrawHelper;

// ---- its start ----
Ref<VMainPalaceLuckyDrawStartDialog> VMainPalaceLuckyDrawStartDialog::Show() {
    Draw::EventData().AlreadyShowStartDialog = true;
    return VUIManager::PushDialogIfNotExist<VMainPalaceLuckyDrawStartDialog>("Main_Palace_Lucky_Draw_Start_Dialog",
                                                                             {.bundleName = Draw::BundleName});
}
void VMainPalaceLuckyDrawStartDialog::Start() { countDownLabel->Init(&Draw::GetEndCountdown); }
void VMainPalaceLuckyDrawStartDialog::OnBtnStart() {
    VUIManager::PopDialog(this, loose([] { VMainPalaceLuckyDrawDialog::Show(); }));
}

// ---- rewards and chances ----
void VMainPalaceLuckyDrawHelpDialog::Show() {
    VUIManager::PushDialogIfNotExist<VMainPalaceLuckyDrawHelpDialog>("Main_Palace_Lucky_Draw_Help_Dialog",
                                                                     {.bundleName = Draw::BundleName});
}
void VMainPalaceLuckyDrawHelpDialog::Start() {
    Draw::Rewards jackpot = Draw::GetCurrentJackpot();
    std::ranges::stable_partition(jackpot, [](Draw::Reward reward) { return reward->IsSpecial == 1; });
    auto draw = Draw::LuckyDrawCfg();
    VLocalizeLabel::SetText(rule, "TID_CODE_PALACE_LUCKY_DRAW_CHANCES", draw->DrawGuaranteed, draw->DrawContinuousNum);
    rewards->Init(jackpot.Count() / 2, [jackpot, chances = Draw::Chances()](ListView& list, int i) {
        auto row = list.NewRow("reward");
        row->object->Get<VLuckyDrawHelpRewardItem>()->SetItem(jackpot[2 * i], jackpot[2 * i + 1], chances);
        return row;
    });
}

void VLuckyDrawHelpRewardItem::SetItem(Reward reward1, Reward reward2, const Dict<int, double>& chances) {
    SetText(name1, probability1, reward1, chances.Get(reward1->Id));
    SetText(name2, probability2, reward2, chances.Get(reward2->Id));
}
void VLuckyDrawHelpRewardItem::SetText(const Ref<Text>& name, const Ref<Text>& probability, Reward reward,
                                       double chance) {
    if (auto item = Draw::ItemOf(reward))
        VLocalizeLabel::SetPlainText(name, GameUtils::Localization(item->ItemEntry->Title) + " " +
                                               GameUtils::AmountOf(item->ItemEntry, item->Count));
    probability->text = Format("{0:F1}%", chance * 100);
}

// ---- all special ones are won ----
Ref<VMainPalaceLuckyDrawGetAllDialog> VMainPalaceLuckyDrawGetAllDialog::Show() {
    return VUIManager::PushDialogIfNotExist<VMainPalaceLuckyDrawGetAllDialog>("Main_Palace_Lucky_Draw_Get_All_Dialog",
                                                                              {.bundleName = Draw::BundleName});
}
void VMainPalaceLuckyDrawGetAllDialog::Start() {
    constexpr double shown = 2;
    if (auto chapter = VTableManager::GetPalaceChapterByID(Draw::EventData().JackpotId))
        VLocalizeLabel::SetText(chapterName, chapter->ChapterTitle);
    Delay(shown, [this] { OnClose(); });
    ClosedEvent += loose([] { Send<LuckyDrawEvents::ObtainedAllSpecialRewardsInCurrentJackpot>(); });
    PlaySound("palace_lucky_draw_all_special");
}
