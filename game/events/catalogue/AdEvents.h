#pragma once
#include "game/ads/AdTypes.h"
#include "game/events/VGameEvent.h"
#include "game/platform/PlatformTypes.h"

namespace IdfaEvent {
EVENT(HandleIdfaState) {
    RequestTriggerIdfaType triggerIdfaType{};
    Callback<bool> callBack;
    CREATE(triggerIdfaType, callBack);
    UNHEARD(callBack(false));
};
// Shows the system's question.
EVENT(RequestIdfaAuth) {
    Callback<ATTrackingManagerAuthorizationStatus> callBack;
    CREATE(callBack);
    UNHEARD(callBack({}));
};
// Before a video it may be time to ask for the permission to track.
EVENT(TryRvShowIdfaDialog) {
    VRvType rvType{};
    Callback<bool> callBack;  // whether the video may go on
    CREATE(rvType, callBack);
    UNHEARD(callBack(true));
};
}  // namespace IdfaEvent

namespace GameEvents {
// Does another video for gems follow the one that he has just seen?
EVENT(CheckContinueGemRvAvailable) {
    ::Callback<bool> Callback;
    CREATE(Callback);
    UNHEARD(Callback(false));
};
// Neither sent nor heard yet.
EVENT(CheckGemRvConfigAvailable) {
    ::Callback<bool> Callback;
    CREATE(Callback);
    UNHEARD(Callback(false));
};
// Gems for a video, offered when the shop closes.
EVENT(CheckPushGemRvAvailable) {
    ::Callback<bool> Callback;
    CREATE(Callback);
    UNHEARD(Callback(false));
};
// Gems for a video, asked for by the player.
EVENT(CheckWatchGemRvAvailable) {
    ::Callback<bool> Callback;
    CREATE(Callback);
    UNHEARD(Callback(false));
};
EVENT(DailyTaskWatchVideoSuccess){};  // the video that raises the reward of the daily quests was watched
EVENT(FinishGemRv){};
EVENT(GetWatchGemRvCountdown) {
    ::Callback<int> Callback;  // seconds
    CREATE(Callback);
    UNHEARD(Callback(0));
};
// Nobody asks this: it is for who shows elsewhere how the video for gems stands.
EVENT(QueryRvStatus) {
    ::Callback<VRvStatus> Callback;
    CREATE(Callback);
    UNHEARD(Callback(VRvStatus::NoRv));
};
EVENT(RefuseGemRv){};
EVENT(ResetWeeklyChAfterWatchinRV){};
EVENT(UpdateGemRvCooldownStatus) {
    bool InCooldown{};
    CREATE(InCooldown);
};
EVENT(VGA_AddTestAdmobBannerAd){};  // neither sent nor heard yet
// Nobody sends this: it is for a gift that allows one more video.
EVENT(VGA_AddVideoAdditionCount) {
    VRvType rvType{};
    int count{};
    CREATE(rvType, count);
};
// Can a video of this type be shown now?
EVENT(VGA_CheckRvAvailability) {
    VRvType rvType{};
    Callback<bool> handleAvailability;
    CREATE(rvType, handleAvailability);
    UNHEARD(handleAvailability(false));
};
EVENT(VGA_CheckRvDayUnlock) {
    VRvType rvType{};
    Callback<bool> unlockCallback;
    CREATE(rvType, unlockCallback);
    UNHEARD(unlockCallback(false));
};
EVENT(VGA_ClaimRvGemRewards) {
    bool watchAgain{};  // the player wants to see the next video too
    CREATE(watchAgain);
};
EVENT(VGA_DumpAdInfo){};  // Nobody sends this: the testers' panel has no button yet that reads it anew.
// Moves for a video at the start of a level.
EVENT(VGA_GameStartRvAddStep) {
    int step{};
    CREATE(step);
};
EVENT(VGA_GetRvInfo) {
    VRvType rvType{};
    Callback<VRvInfo> RvInfo;
    CREATE(rvType, RvInfo);
    UNHEARD(RvInfo({}));
};
EVENT(VGA_HideBanner){};  // nobody hears this: no banner is shown
EVENT(VGA_InformRvAvailability) {
    Dict<VRvType, bool> availability;
    CREATE(availability);
};
EVENT(VGA_NetworkReachabilityChanged) {
    bool networkReachable{};
    CREATE(networkReachable);
};
// Loads the advert before it is needed.
EVENT(VGA_PrepareInterForInterType) {
    std::string InterType;
    CREATE(InterType);
};
// Loads the video before it is needed.
EVENT(VGA_PrepareRvForRvType) {
    VRvType RvType{};
    CREATE(RvType);
};
EVENT(VGA_ShowInterstitial) {
    std::string adSlot;
    Callback<> onFinish;
    CREATE(adSlot, onFinish);
    UNHEARD(onFinish());
};
// Shows a video to which the player has agreed.
EVENT(VGA_ShowRv) {
    VRvType rvType{};
    VRvExtra extra;
    CREATE(rvType, extra);
    UNHEARD(extra.rewarded(false); extra.continued(false, true, 0));
};
EVENT(VGA_ShowRvFail){};  // only of the video for moves at a level's start; the others answer whoever asked
EVENT(VGA_SwitchDisableNonTemplateRenderIds){};
EVENT(VGA_TestShowRv){};
EVENT(VGA_TryInformRvAvailability){};
// Nobody hears this: every dialog asks for a banner, and none is shown yet.
EVENT(VGA_TryShowBanner) {
    std::string templateName;
    Callback<> onShowSuccess;
    CREATE(templateName, onShowSuccess);
};
// Shows a video, but asks the player first where that is due.
EVENT(VGA_TryShowRv) {
    VRvType rvType{};
    VRvExtra extra;
    CREATE(rvType, extra);
    UNHEARD(extra.rewarded(false); extra.continued(false, true, 0));
};
EVENT(WatchGemRv){};  // the player wants a video for gems; FinishGemRv tells that one was paid
EVENT(WatchRvEnergyCallBack) {
    bool isSuccess{};
    int rewardNumber{};
    MAKER Create(bool isSuccess, int rewardNumber = 0) { return FILL(isSuccess, rewardNumber); }
};
EVENT(WatchRvSuccess){};
}  // namespace GameEvents
