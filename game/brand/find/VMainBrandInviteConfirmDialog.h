// Asks whether a friend shall be invited into the player's club.
#pragma once
#include "game/social/friends/VSocialFriendInfo.h"
#include "game/ui/VGameDialogBase.h"

class VMainBrandInviteConfirmDialog : public VGameDialogBase {
public:
    static void Open(const Shared<VSocialFriendInfo>& info);
    void Init(const Shared<VSocialFriendInfo>& info);
    CLICK(OnClickBrandInvite);

protected:
    NODE(Text, nameText);

private:
    Shared<VSocialFriendInfo> _info;
};
