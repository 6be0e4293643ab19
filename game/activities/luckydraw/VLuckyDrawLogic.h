// Opens the palace's lucky draw with its periods, and leads from one chapter's jackpot to the next.
#pragma once
#include "game/activities/VBaseEventLogic.h"
#include "game/activities/luckydraw/VLuckyDrawData.h"
#include "game/activities/luckydraw/VLuckyDrawHelper.h"

class VLuckyDrawLogic : public VBaseEventLogic<VLuckyDrawData> {
public:
    std::string ActivityTag() const override { return VLuckyDrawHelper::ActivityTag; }
    Ptr<VLuckyDrawData> EventData() const override { return &VLuckyDrawHelper::EventData(); }
    bool IsEventRunning() const override { return VLuckyDrawHelper::IsEventRunning(); }

    // Whether he knows that he has all that is special in this jackpot: until then he stays there.
    static bool IsAllWonShown() { return Preferences.GetInt(ALL_WON_SHOWN) == 1; }
    static void SetAllWonShown(bool isShown = true) { Preferences.SetInt(ALL_WON_SHOWN, isShown ? 1 : 0); }

    static void InitJackpot();
    static void RefreshJackpot(int newJackpot);

private:
    static constexpr const char* ALL_WON_SHOWN = "hasShowObtainedAllSpecialRewardsDialog";
    static constexpr const char* LAST_DAY_SHOWN = "lucky_draw_auto_pop_count";

    void Init() override;
    bool CheckBlockedOpenEvent(int uniqueId, int eventId, VActivityState activityState) override;
    void OpenNewEvent(int uniqueId, int eventId) override;

    ON(PalaceEvents::PalaceStateUpdated) { RefreshEventState(); }  // it waits for the palace to open

    // ---- jackpots ----
    static int GetNewestPalaceJackpot();  // with something special left; 0: none
    static void GoOnToNewest();
    static bool MayGoOn();
    ON(LuckyDrawEvents::ObtainedAllSpecialRewardsInCurrentJackpot) { GoOnToNewest(); }
    ON(PalaceEvents::PalaceChapterStart, e);
    ON(PopDialogEvents::PopEnterOrExitCondition, e);

    // ---- what opens by itself ----
    static Ref<VGameDialogBase> OfferStart();
    static Ref<VGameDialogBase> OfferDraw();
};
