// The gift-money lottery: when it runs, its dialogs, and its list of winners.
//
// It has four phases: it is announced, it is open, then the prize of all prizes is being drawn, and the result can be
// seen.
#pragma once
#include "game/activities/VCalenderEvent.h"
#include "game/runtime/Clocks.h"

class VGiftMoneyDialog;
class VGiftMoneyKoiRewardDialog;
class VGameDialogBase;
class VLotteryData;

class VLotteryHelper {
public:
    static constexpr const char* activityTag = "gift_money";
    static VLotteryData& LotteryData();
    static Row<VTableEvent::Entry> EventEntry();
    static Shared<VCalenderEvent> GetLotteryEvent();  // of the calendar: the present one, else the next; or none

    // ---- its phases ----
    struct Dates {
        GameDate begin, end;
    };
    // Of the lottery that he has played, as long as there is something to see; else of the next one.
    static std::optional<Dates> TryToGetBeginEndTime();
    static bool IsActivityPrenoticing();
    static bool IsActivityOpening();
    static bool IsActivityClearing();
    static bool IsActivityCleared();
    static int ActivityPrenoticingCountdown();  // seconds until each phase ends; -1 without dates
    static int ActivityOpenCountdown();
    static int ActivityClearingCountdown();
    static int ActivityDayIndex();              // 0 on its first day; -1: it has no dates
    static bool ShouldPreserveGiftMoneyIcon();  // a result waits for him
    static bool HasMissedResult();

    // Whether he has won the draw at the end. The server is asked until it has told that once.
    static void FindFinalResult(bool isBlocking, const Callback<bool /*isKnown*/, bool /*isLucky*/>& found);

    // ---- its dialogs; none when one is open already ----
    static Ref<VGiftMoneyDialog> ShowEventDialog();
    static Ref<VGiftMoneyDialog> ShowEventDialogWithFinalResult(bool isLucky);
    static Ref<VGameDialogBase> ShowPreNoticeDialog();
    static Ref<VGiftMoneyKoiRewardDialog> ShowKoiDialog(bool isLucky);

    // ---- LotteryWinners.cpp: prizes outside the game ----
    struct FakeLotteryInfo {
        int UserId = 0, ItemId = 0;
    };
    static List<FakeLotteryInfo> DumpFakeLotteryInfo();
    static void AddNewRealLotteryInfo(int rewardId);  // the player's own
    static void AddFakeLotteryInfoWhenDue();
    // Ids in the list are numbers: 110045 reads 110***45.
    static std::string MaskedId(int userId) { return Format("{0}***{1}", userId / 1000, userId % 1000); }
};
