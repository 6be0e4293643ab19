/*
 * Switches the dot on the friends' button as news comes, but keeps it dark and has the notice
 * reset while the friends' dialog is open.
 */
#include "game/social/friends/VMainFriendIcon.h"

#include "game/ui/VUIManager.h"

TYPE_NAME(VMainFriendIcon, "VMainFriendIcon");

void VMainFriendIcon::Start() {
    Listen<FriendEvent::RedPointNotifyState>([this](auto& e) {
        const bool isLooking = bool(VUIManager::FindDialogByName("Main_Friend_Dialog"));
        RedDot->SetActive(e.show && !isLooking);
        if (isLooking) Send<FriendEvent::ResetNotifyRedPointRedPoint>();
    });
    Listen<FriendEvent::NotifyOpenApplyTab>([this](auto&) { RedDot->SetActive(false); });
}
