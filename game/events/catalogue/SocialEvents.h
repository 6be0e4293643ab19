/*
 * Declares the messages that friends, mails, invitations of new players and shared pictures are
 * handled with. An event with data lists its fields, and its Create takes them in the order that
 * CREATE names them. Some events only report or command; others are requests, whose answer comes
 * back through a callback that they carry. Every event here with a callback also has an UNHEARD
 * line, the answer for when nobody listens, so that the asker is not left waiting. A new field
 * therefore belongs in CREATE too, and a new callback needs its own UNHEARD.
 */
#pragma once
#include "game/events/VGameEvent.h"
#include "game/network/NetworkTypes.h"
#include "game/platform/PlatformTypes.h"
#include "game/social/SocialTypes.h"

// The events hold these types only through Shared, so a declaration is enough here. Code that
// looks inside one must include its definition.
class Texture;
class VSocialFriendInfo;
namespace VJson {
class FriendNotifyExtInfo;
class MailContent;
}  // namespace VJson
namespace VMatch3 {
class VEraseRuntimeData;
}

namespace InviteNewerProp {
EVENT(State) {
    VInviteNewerState state{};
    CREATE(state);
};
}  // namespace InviteNewerProp

namespace FriendEvent {
EVENT(ApplyListUpdated){};  // neither sent nor heard yet
EVENT(ChangeFriendRecommendList) {
    List<Shared<VSocialFriendInfo>> infos;
    CREATE(infos);
};
EVENT(FriendDebugClearData) {
    // Counting starts at 1, so GiftsOfToday is 2 and TakenGifts is 3. A cmd left at its initial 0
    // names none of them. The enum is unscoped, so its values go into the int without a cast.
    enum { WhatWasSent = 1, GiftsOfToday, TakenGifts };
    int cmd{};  // which of these is cleared
    CREATE(cmd);
};
EVENT(FriendDialogClose){};
EVENT(FriendListStateChange) {
    VFriendListState nextState{};
    CREATE(nextState);
};
EVENT(FriendRequestAllHandleNotify) {
    List<std::string> notifyIds;
    VFriendHandleOp op{};
    Callback<bool, Dict<std::string, ServerErrCode>> callBack;  // all went well, and each notification's result
    CREATE(notifyIds, op, callBack);
    // The fallback has no entry for any of the ids. Whoever reads the results must allow for a
    // missing id and not take it for a success.
    UNHEARD(callBack(false, {}));
};
EVENT(FriendRequestAllSendNotify) {
    VFriendNotifyType notifyType{};
    List<std::string> uids;
    Callback<bool, Dict<std::string, ServerErrCode>> callBack;  // all went well, and each player's result
    std::string idempotentkey;                                  // the same for a repetition
    Shared<VJson::FriendNotifyExtInfo> extInfo;
    CREATE(notifyType, uids, callBack, idempotentkey, extInfo);
    UNHEARD(callBack(false, {}));
};
EVENT(FriendRequestHandleNotify) {
    std::string notifyId;
    VFriendHandleOp op{};
    Callback<bool, ServerErrCode> callBack;
    CREATE(notifyId, op, callBack);
    // The code here is only a default value and describes no real error; the bool alone says that
    // the request failed.
    UNHEARD(callBack(false, {}));
};
EVENT(FriendRequestRemoveFriend) {
    List<std::string> uids;
    Callback<bool, Dict<std::string, ServerErrCode>> callBack;  // all went well, and each player's result
    CREATE(uids, callBack);
    UNHEARD(callBack(false, {}));
};
EVENT(FriendRequestRemoveFriendSuccess) {
    List<std::string> uids;
    CREATE(uids);
};
EVENT(FriendRequestSearchApplyUser) {
    std::string uid;
    Callback<bool, ServerErrCode> callBack;
    CREATE(uid, callBack);
    UNHEARD(callBack(false, {}));
};
EVENT(FriendRequestSendNotify) {
    VFriendNotifyType notifyType{};
    std::string uid;
    Callback<bool, ServerErrCode> callBack;
    std::string idempotentkey;  // the same for a repetition
    Shared<VJson::FriendNotifyExtInfo> extInfo;
    CREATE(notifyType, uid, callBack, idempotentkey, extInfo);
    UNHEARD(callBack(false, {}));
};
EVENT(FriendRequestSocialList) {
    Callback<bool> callBack;
    VFriendTabType tabType{};
    // The arguments come in the other order than the fields: first the tab, then the callback.
    CREATE(tabType, callBack);
    UNHEARD(callBack(false));
};
EVENT(FriendServerToLocalDayRefresh){};
// Has that player got as many of these today as may be sent?
EVENT(NotifyFriendCheckIsHandle) {
    VFriendNotifyType notifyType{};
    std::string uid;
    Callback<bool> callBack;
    CREATE(notifyType, uid, callBack);
    // False means that the limit is not reached, so without a listener this check holds nothing
    // back.
    UNHEARD(callBack(false));
};
EVENT(NotifyFriendInfoChange) {
    VFriendNotifyType notifyType{};
    List<Shared<VSocialFriendInfo>> changeInfos;
    CREATE(notifyType, changeInfos);
};
EVENT(NotifyOpenApplyTab){};
EVENT(NotifyOpenEnergyTab){};  // neither sent nor heard yet
EVENT(RedPointNotifyState) {
    bool show{};
    CREATE(show);
};
EVENT(ResetNotifyRedPointRedPoint){};
EVENT(SendEnergySuccess) {
    int Count{};
    CREATE(Count);
};
EVENT(ShowFriendDialog) {
    VFriendTabType SelectType{};
    CREATE(SelectType);
};
}  // namespace FriendEvent

namespace GameEvents {
EVENT(AddNewInviteTaskProgress) {
    std::string taskType;
    int count{};
    CREATE(taskType, count);
};
EVENT(CaptureScreen) {
    std::string fileName;
    Callback<std::string> callBack;  // the picture's path
    CREATE(fileName, callBack);
    // An empty path stands for no picture, so the receiver has to test for it before opening the
    // file.
    UNHEARD(callBack({}));
};
EVENT(CloseInviteNewerDialog) {
    Callback<> go;  // where the player wants to go
    CREATE(go);
    // Without a dialog to close, the player still gets where he wants to go.
    UNHEARD(go());
};
// A mail that only this device knows.
EVENT(CreateFakeGiftMoneyMail) {
    int ItemId{};
    CREATE(ItemId);
};
EVENT(EnterFriendPetRoom) {
    Shared<VSocialFriendInfo> FriendInfo;
    CREATE(FriendInfo);
};
EVENT(InviteNewerFinishTask) {
    int taskId{};
    CREATE(taskId);
};
// Neither sent nor heard yet.
EVENT(InviteStoreReward) {
    int ItemId{}, ItemCount{};
    CREATE(ItemId, ItemCount);
};
EVENT(MailConsume) {
    List<std::string> ids;
    CREATE(ids);
};
EVENT(MailConsumeOne) {
    std::string id;
    CREATE(id);
};
EVENT(MailCount) {
    int count{};
    CREATE(count);
};
EVENT(MailFetchFromServer){};
EVENT(MailRead) {
    List<std::string> ids;  // emptied by the listener
    CREATE(ids);
};
EVENT(MailSend) {
    Shared<VJson::MailContent> mailContent;
    std::string to;
    CREATE(mailContent, to);
};
EVENT(MailSendEnergy) {
    List<std::string> to;
    std::string mailType;
    // Written out for the sake of its default: with only the receivers given, mailType is
    // "friend_energy". Any other kind has to be named.
    MAKER Create(List<std::string> to, std::string mailType = "friend_energy") { return FILL(to, mailType); }
};
EVENT(MailSendMultiple) {
    Shared<VJson::MailContent> mailContent;
    List<std::string> to;
    CREATE(mailContent, to);
};
EVENT(RefreshInviteNewerDialog){};
EVENT(ShareCaptureImage) {
    std::string fileName;
    Callback<std::string> onSaveDone;  // the picture's path
    bool needAdjustRoomUis{};
    int width{}, height{};
    CREATE(fileName, onSaveDone, needAdjustRoomUis, width, height);
    UNHEARD(onSaveDone({}));
};
EVENT(ShareChallengeProgress) {
    std::string uploadName;
    Shared<Texture> texture;
    std::string title, titleTid, message, messageTid;
    int messageParam{};
    // Four strings in a row, each text followed by its Tid: the compiler does not notice when two
    // of them are swapped.
    CREATE(uploadName, texture, title, titleTid, message, messageTid, messageParam);
};
EVENT(ShareCompleted) {
    std::string id;
    bool success{};
    std::string msg;
    CREATE(id, success, msg);
};
EVENT(ShareDialogClose) {
    std::string shareId;
    CREATE(shareId);
};
EVENT(ShareInviteNewer) {
    Callback<> callback;
    CREATE(callback);
    UNHEARD(callback());
};
EVENT(ShareM3WinConstant){};
EVENT(ShareNormal) {
    std::string id;
    List<std::string> desc;
    Callback<> callback;
    bool forceShow{};
    // Only the id is required. To set forceShow, the arguments before it must be given as well, as
    // in Create(id, {}, {}, true).
    MAKER Create(std::string id, List<std::string> desc = {}, Callback<> callback = {}, bool forceShow = false) {
        return FILL(id, desc, callback, forceShow);
    }
    UNHEARD(callback());
};
EVENT(SharePalaceChapterCollection) {
    std::string id;
    CREATE(id);
};
EVENT(SharePalaceQuiz) {
    std::string Question;
    CREATE(Question);
};
// Shares the picture that was captured last.
EVENT(SharePhoto) {
    std::string id;
    VSocialPlatformType platform{};
    bool useNative{};  // the device's own sharing, whatever the platform
    std::string photoId;
    CREATE(id, platform, useNative, photoId);
    // Two strings choose the device's own sharing: platform gets its zero value and useNative
    // becomes true. A listener must therefore look at useNative before it goes by platform.
    MAKER Create(std::string id, std::string photoId) { return Create(std::move(id), {}, true, std::move(photoId)); }
};
EVENT(ShareShowM3WinConstantButton){};  // Nobody sends this: it is for who finds a streak of wins worth sharing.
EVENT(ShareStoryPhoto) {
    std::string fileName;
    Callback<std::string> onSaveDone;  // the picture's path
    int width{}, height{};
    Ref<SceneObject> photoRootTrans;
    float scale{};
    CREATE(fileName, onSaveDone, width, height, photoRootTrans, scale);
    UNHEARD(onSaveDone({}));
};
EVENT(ShareTournament) {
    std::string id;
    int rank{};
    CREATE(id, rank);
};
EVENT(ShareTryM3Win) {
    Shared<VMatch3::VEraseRuntimeData> runtimeData;
    int failedTimes{};
    CREATE(runtimeData, failedTimes);
};
EVENT(ShowChallengeShare) {
    bool showFx{};
    CREATE(showFx);
};
// Carries no number, so a listener has to get the count elsewhere.
EVENT(UpdateInivtedCount){};
EVENT(UpdateNewInviteReward){};
EVENT(UseInviteCodeSuccess){};
}  // namespace GameEvents

namespace GameEvents::Test {
EVENT(ShareToPlatform) {
    VSocialPlatformType PlatformType{};
    std::string Text, ImagePath;
    CREATE(PlatformType, Text, ImagePath);
};
}  // namespace GameEvents::Test
