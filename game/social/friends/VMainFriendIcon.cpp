#include "game/social/friends/VMainFriendIcon.h"

#include "game/home/logic/VGameHomeLogic.h"
#include "game/runtime/GameUtils/Text.h"
#include "game/runtime/VGameRuntime.h"
#include "game/social/friends/VFriendHelper.h"
#include "game/ui/VUIManager.h"

TYPE_NAME(VMainFriendIcon, "VMainFriendIcon");
TYPE_NAME(VSendLikeButton, "VSendLikeButton");

void VMainFriendIcon::Start() {
    Listen<FriendEvent::RedPointNotifyState>([this](auto& e) {
        const bool isLooking = bool(VUIManager::FindDialogByName("Main_Friend_Dialog"));
        RedDot->SetActive(e.show && !isLooking);
        if (isLooking) Send<FriendEvent::ResetNotifyRedPointRedPoint>();
    });
    Listen<FriendEvent::NotifyOpenApplyTab>([this](auto&) { RedDot->SetActive(false); });
}

static Shared<VSocialFriendInfo> visited() {
    auto home = VGameRuntime::GetLogic<VGameHomeLogic>();
    return home ? home->FriendInfo() : nullptr;
}

void VSendLikeButton::Start() {
    UpdateStatus();
    Listen<FriendEvent::NotifyFriendInfoChange>([this](auto& e) {
        if (e.notifyType != VFriendNotifyType::LIKE || e.changeInfos.empty() || !visited()) return;
        if (e.changeInfos[0]->Uid != visited()->Uid) return;
        UpdateStatus();
        PlayAnimation("Main_Friend_Message_dianzan");
        GameUtils::Prompt("TID_CODE_LIKED_SUCCESS");
    });
    Listen<GameEvents::EnterFriendPetRoom>([this](auto&) { UpdateStatus(); });
}

void VSendLikeButton::UpdateStatus() {
    auto friendInfo = visited();
    const bool isLiked = friendInfo && VFriendHelper::IsSentToday(VFriendNotifyType::LIKE, friendInfo->Uid);
    IconYes->SetActive(!isLiked);
    IconNo->SetActive(isLiked);
}
