#pragma once
#include "game/activities/EventState.h"
#include "game/activities/VActivityState.h"
#include "game/activities/chests/VChestType.h"
#include "game/events/VGameEvent.h"
#include "game/shop/VRewardData.h"

class VCalenderEvent;

namespace EventBase {
// Makes the activity look at the clock.
EVENT(RefreshEventState) {
    std::string activityTag;
    CREATE(activityTag);
};
EVENT(UpdateState) {
    EventState State{};
    std::string activityTag;
    CREATE(State, activityTag);
};
}  // namespace EventBase

namespace ReviewEvents {
EVENT(VShowReviewDialog){};
}  // namespace ReviewEvents

namespace GameEvents {
EVENT(ActivityBundleLoaded) {
    std::string bundleName;
    int eventId{};
    std::string activityTag;
    CREATE(eventId, activityTag, bundleName);
};
EVENT(ActivityEnd) {
    std::string activityTag;
    int activityId{};
    int beginnerEventId{};  // not of the calendar, but of a new player's first weeks
    CREATE(activityTag, activityId, beginnerEventId);
};
EVENT(ActivityLoadBundleManually) {
    std::string bundleName;
    CREATE(bundleName);
};
EVENT(ActivityPreNoticing){};  // an activity is announced from now on
EVENT(ActivityStart) {
    std::string activityTag;
    int activityId{};
    int beginnerEventId{};  // not of the calendar, but of a new player's first weeks
    CREATE(activityTag, activityId, beginnerEventId);
};
EVENT(ActivityStateUpdated) {
    std::string activityTag;
    VActivityState state{};
    int activityId{}, beginnerEventId{};
    CREATE(activityTag, state, activityId, beginnerEventId);
};
EVENT(ActivityStoryTriggerEventEnd) {
    std::string storyId;
    CREATE(storyId);
};
EVENT(CalenderEventsQuery) {
    Callback<List<Shared<VCalenderEvent>>> callback;
    CREATE(callback);
    UNHEARD(callback({}));
};
EVENT(CalenderInitialized){};
// An event stays off, whatever the calendar says.
EVENT(CalenderSilentEvent) {
    int eventId{};
    bool isHide{};
    CREATE(eventId, isHide);
};
// No event of this type begins before the end time.
EVENT(CalenderSilentType) {
    int type{};
    int endTime{};  // on the server's clock; 0: one may begin again now
    CREATE(type, endTime);
};
EVENT(CalenderTriggerEvent) {
    int eventId{}, type{};
    CREATE(eventId, type);
};
EVENT(ChestDialogClosed) {
    VChestType chestType{};
    int chestId{};
    CREATE(chestType, chestId);
};
EVENT(ChestRewardPicked) {
    int rewardIdx{}, cardIndex{};
    CREATE(rewardIdx, cardIndex);
};
EVENT(ClaimChest) {
    VChestType chestType{};
    int chestId{};
    Dict<int, int> pickedRewards;  // item to count
    CREATE(chestType, chestId, pickedRewards);
};
EVENT(DoPickAll) {
    std::string type;  // what it was paid with: "video" or "gem"
    CREATE(type);
};
// Tables of the server, the calendar among them.
EVENT(DyncTableGot) {
    JsonValue tables;
    CREATE(tables);
};
// The activity is open to this player, or announced. It may have been so before.
EVENT(EventOpen) {
    std::string evtTag;
    CREATE(evtTag);
};
EVENT(ForceUpdateActivityState){};
EVENT(HandleGiftCodeReward) {
    std::string redeemCode, groupId;
    List<VRewardData> datas;
    CREATE(datas, redeemCode, groupId);
};
// May the story open its activity's dialog?
EVENT(HookCheckStoryPushEventDialog) {
    std::string storyId;
    Callback<bool> callBack;
    CREATE(storyId, callBack);
    UNHEARD(callBack(false));
};
EVENT(PickAllChestByGem) {
    VChestType chestType{};
    int chestId{};
    Vector3 fromPos;
    CREATE(chestType, chestId, fromPos);
};
// Looks at the clock and answers how the activity stands. Nobody asks so: EventNow tells more.
EVENT(RefreshActivityState) {
    std::string activityTag;
    Callback<VActivityState> callback;
    CREATE(activityTag, callback);
    UNHEARD(callback({}));
};
}  // namespace GameEvents
