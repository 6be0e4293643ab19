// The like button in a friend's home. He can be liked once a day.
#include "game/home/logic/VGameHomeLogic.h"
#include "game/runtime/GameUtils/Text.h"
#include "game/runtime/VGameRuntime.h"
#include "game/social/friends/VFriendHelper.h"

// Shows whether the visited friend can still be liked today. It reads the state at the start,
// after a like and on entering a friend's pet room.
class VSendLikeButton : public VComponentBase {
    void Start() override;
    void UpdateStatus();
    NODE(SceneObject, IconYes);  // he can be liked
    NODE(SceneObject, IconNo);   // he was liked today
};
TYPE_NAME(VSendLikeButton, "VSendLikeButton");

// Null without a home logic, so callers check the result.
static Shared<VSocialFriendInfo> visited() {
    auto home = VGameRuntime::GetLogic<VGameHomeLogic>();
    return home ? home->FriendInfo() : nullptr;
}

void VSendLikeButton::Start() {
    UpdateStatus();
    Listen<FriendEvent::NotifyFriendInfoChange>([this](auto& e) {
        if (e.notifyType != VFriendNotifyType::LIKE || e.changeInfos.empty() || !visited()) return;
        // A like for somebody else must not play the animation here.
        if (e.changeInfos[0]->Uid != visited()->Uid) return;
        UpdateStatus();
        PlayAnimation("Main_Friend_Message_dianzan");
        GameUtils::Prompt("TID_CODE_LIKED_SUCCESS");
    });
    // The friend may be another one by now, so the state is read again.
    Listen<GameEvents::EnterFriendPetRoom>([this](auto&) { UpdateStatus(); });
}

void VSendLikeButton::UpdateStatus() {
    auto friendInfo = visited();
    // With no friend to ask about, the button shows IconYes.
    const bool isLiked = friendInfo && VFriendHelper::IsSentToday(VFriendNotifyType::LIKE, friendInfo->Uid);
    IconYes->SetActive(!isLiked);
    IconNo->SetActive(isLiked);
}
