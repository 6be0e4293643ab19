#include "game/activities/luckydraw/VLuckyDrawLogic.h"

#include "game/activities/luckydraw/LuckyDrawDialogs.h"
#include "game/activities/luckydraw/VMainPalaceLuckyDrawDialog.h"
#include "game/palace/VPalaceData.h"
#include "game/palace/VPalaceHelper.h"
#include "game/runtime/VTimeUtils.h"
#include "game/shell/popup/OfferPopDialog.h"

LOGIC(VLuckyDrawLogic, 1030);

using Draw = VLuckyDrawHelper;

void VLuckyDrawLogic::Init() {
    OfferPopDialog(this, VPopEvent::palace_lucky_draw_start, &OfferStart);
    OfferPopDialog(this, VPopEvent::palace_lucky_draw_enough, &OfferDraw);
}

// ---- periods ----
bool VLuckyDrawLogic::CheckBlockedOpenEvent(int uniqueId, int eventId, VActivityState activityState) {
    if (TimedEventLogic::CheckBlockedOpenEvent(uniqueId, eventId, activityState)) return true;
    auto draw = Draw::DrawOf(VTableManager::GetEventByID(eventId));
    return !draw || draw->DrawJackpotRule != Draw::RuleOfPalace || !VPalaceHelper::IsPalaceRunning() ||
           !VPalaceHelper::GetNewestRunningPalaceChapter();
}
void VLuckyDrawLogic::OpenNewEvent(int uniqueId, int eventId) {
    TimedEventLogic::OpenNewEvent(uniqueId, eventId);
    InitJackpot();
}

// ---- jackpots ----
void VLuckyDrawLogic::InitJackpot() {
    auto draw = Draw::LuckyDrawCfg();
    if (!draw) return;
    VLuckyDrawData& data = Draw::EventData();
    if (*data.JackpotRule != draw->DrawJackpotRule) {
        data.JackpotRule = draw->DrawJackpotRule;
        data.ResetEventDataForNewType();
    }
    int jackpot = GetNewestPalaceJackpot();
    if (jackpot == 0)
        if (auto newest = VPalaceHelper::GetNewestRunningPalaceChapter()) jackpot = newest->PalaceChapterId();
    data.JackpotId = jackpot;
    if (!Draw::HasObtainedAllSpecialRewards(jackpot)) SetAllWonShown(false);  // he was told of another jackpot
}
int VLuckyDrawLogic::GetNewestPalaceJackpot() {
    const auto chapters = VPalaceHelper::PalaceData().GetRunningPalaceChapters();
    for (int i = chapters.Count() - 1; i >= 0; --i)
        if (const int id = chapters[i]->PalaceChapterId(); !Draw::HasObtainedAllSpecialRewards(id)) return id;
    return 0;
}
void VLuckyDrawLogic::RefreshJackpot(int newJackpot) {
    Draw::EventData().ResetData();
    Draw::EventData().JackpotId = newJackpot;
    SetAllWonShown(false);
    Send<LuckyDrawEvents::RefreshJackpot>();
}
void VLuckyDrawLogic::GoOnToNewest() {
    auto draw = Draw::LuckyDrawCfg();
    const int newest = GetNewestPalaceJackpot();
    if (draw && draw->DrawJackpotRule == Draw::RuleOfPalace && newest != 0 && newest != Draw::EventData().JackpotId)
        RefreshJackpot(newest);
}
bool VLuckyDrawLogic::MayGoOn() {
    return IsAllWonShown() && Draw::HasObtainedAllSpecialRewards(Draw::EventData().JackpotId);
}
void VLuckyDrawLogic::On(PalaceEvents::PalaceChapterStart& e) {
    if (MayGoOn()) RefreshJackpot(e.palaceChapterId);
    RefreshEventState();  // a period may have waited for a chapter
}
void VLuckyDrawLogic::On(PopDialogEvents::PopEnterOrExitCondition& e) {
    const bool isArrival = e.condition == VPopCondition::enter_palace || e.condition == VPopCondition::switch_room;
    if (e.isEnter && isArrival && Draw::IsEventRunning() && MayGoOn()) GoOnToNewest();
}

// ---- what opens by itself ----
Ref<VGameDialogBase> VLuckyDrawLogic::OfferStart() {
    if (!Draw::IsEventRunning() || !Draw::IsBundleReady() || Draw::EventData().AlreadyShowStartDialog) return nullptr;
    return VMainPalaceLuckyDrawStartDialog::Show();
}

// Once a day, as long as he can pay.
Ref<VGameDialogBase> VLuckyDrawLogic::OfferDraw() {
    const int today = VTimeUtils::TimeToDateInt(GameDate::Now());
    if (!Draw::CanLottery() || !Draw::IsBundleReady() || Preferences.GetInt(LAST_DAY_SHOWN) == today) return nullptr;
    Preferences.SetInt(LAST_DAY_SHOWN, today);
    return VMainPalaceLuckyDrawDialog::Show();
}
