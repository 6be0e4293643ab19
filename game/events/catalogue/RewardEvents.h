#pragma once
#include "game/activities/VPeriodState.h"
#include "game/activities/wheels/GiftWheelTypes.h"
#include "game/events/VGameEvent.h"

class MonthlySignInDayItem;
class VWheelData;
namespace VJson {
class reward;
}

namespace WeekendRewardProps {
EVENT(State) {
    VPeriodState state{};
    CREATE(state);
};
}  // namespace WeekendRewardProps

namespace BeginnerEvent {
// Closes this event of newcomers and those before it.
EVENT(CloseBeginnerEventUntil) {
    int EventId{};
    CREATE(EventId);
};
EVENT(ForceCurrentBeginnerEventDialog){};
EVENT(ManuallyCloseCurrentBeginnerEvent){};
EVENT(ManuallyOpenCurrentBeginnerEvent) {
    int EventId{};
    CREATE(EventId);
};
EVENT(OpenCurrentBeginnerEventDetailDialog){};
EVENT(SetCurrentBeginnerEventRemainTime) {
    int RemainTime{};  // seconds
    CREATE(RemainTime);
};
EVENT(ShowMainBeginnerEventDialog) {
    bool FromPopup{};
    CREATE(FromPopup);
};
EVENT(TryClaimBeginnerEventReward){};  // neither sent nor heard yet
}  // namespace BeginnerEvent

namespace LuckyDrawEvents {
EVENT(ObtainedAllSpecialRewardsInCurrentJackpot){};
EVENT(RefreshJackpot){};
EVENT(SpinEndOnce) {
    int lastSpinCount{};
    CREATE(lastSpinCount);
};
EVENT(StartSpin){};
}  // namespace LuckyDrawEvents

namespace LuckyWheelEvent {
// Goes on to the next wheel when this one is empty. After the last one the activity closes.
EVENT(CheckShouldUseNextWheel) {
    ::Callback<Ptr<VWheelData>> Callback;  // the wheel to show, if there is one left
    CREATE(Callback);
    UNHEARD(Callback(nullptr));
};
EVENT(CloseActivity){};
EVENT(NotifyRefreshReward){};  // neither sent nor heard yet
EVENT(OpenActivity){};
}  // namespace LuckyWheelEvent

namespace GameEvents {
EVENT(ClaimMonthlySignInBonus){};
EVENT(CommitALottery) {
    // Gets whether it was drawn, the prizes, and whether the game itself can give them.
    Callback<bool, List<Shared<VJson::reward>>, bool> callback;
    CREATE(callback);
    UNHEARD(callback(false, {}, false));
};
EVENT(CycleRewardClaimReward) {
    Vector3 position;
    CREATE(position);
};
EVENT(CycleRewardClaimed){};
EVENT(CycleRewardReceiveCloseDialog) {
    bool isPopupShow{};
    CREATE(isPopupShow);
};
EVENT(CycleRewardShowDialog){};
EVENT(FinishCommitLottery){};
EVENT(GiftWheelCheckShowWheelDialog){};
EVENT(GiftWheelCheckState){};  // neither sent nor heard yet
EVENT(GiftWheelLeftCountAdd){};
EVENT(GiftWheelUpdateState) {
    VGiftWheelState state{};
    CREATE(state);
};
// A prize was won.
EVENT(InstantlyRefreshLotteryInfo) {
    int ItemId{};
    CREATE(ItemId);
};
EVENT(LotteryState) {
    VPeriodState state{};
    CREATE(state);
};
EVENT(MonthlySignIn) {
    int day{};
    CREATE(day);
};
EVENT(MonthlySignInBonusClaimed) {
    int itemId{};
    CREATE(itemId);
};
EVENT(MonthlySignInDataClaimed) {
    int claimedDay{}, itemId{}, itemCount{};
    CREATE(claimedDay, itemId, itemCount);
};
// Signs in for a missed day.
EVENT(MonthlySupplement) {
    int day{};
    Vector3 buttonPos;
    CREATE(day, buttonPos);
};
EVENT(MonthlySupplementFailed){};
EVENT(MonthlySupplementSuccess){};
EVENT(OpenWeekendRewardDialog){};
EVENT(QueryFinalLotteryResult) {
    bool isBlocking{};
    Callback<bool, bool, std::string> callback;  // the server has answered, the player has won, and who has won
    CREATE(isBlocking, callback);
    UNHEARD(callback(false, false, {}));
};
EVENT(SevenRewardClaimed){};
EVENT(SevenRewardHasNew) {
    bool has{};
    CREATE(has);
};
EVENT(SevenRewardReceive) {
    Function<Ref<SceneObject>(int)> getTransCallback;  // where each reward flies from
    CREATE(getTransCallback);
};
EVENT(SevenSetNotify){};  // neither sent nor heard yet
// Rewards of the first seven days.
EVENT(SevenShowDialog) {
    Callback<> closeCallback;
    CREATE(closeCallback);
    UNHEARD(closeCallback());
};
EVENT(ShowGiftWheelDialog) {
    VGiftWheelOpenScene OpenScene{};
    CREATE(OpenScene);
};
EVENT(ShowMonthlySignInDetail) {
    Ref<MonthlySignInDayItem> item;
    int index{};
    List<int> activityIds;
    std::string festivalId;
    int gridX{}, gridY{};
    CREATE(item, index, activityIds, festivalId, gridX, gridY);
};
// Nobody sends this: it is for who offers a missed day outside the calendar's own button.
EVENT(ShowMonthlySupplement){};
EVENT(WheelDataChange) {
    int wheelId{};
    CREATE(wheelId);
};
}  // namespace GameEvents
