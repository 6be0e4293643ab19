// Who another player is: his face, how far he has come and where he lives. Rows and cards show what their template has.
#pragma once
#include "game/shell/profile/VPlayerFace.h"
#include "game/social/friends/VSocialFriendInfo.h"

class VFriendCard : public VComponentBase {
public:
    void Show(const VSocialFriendInfo& info);

private:
    NODE(VPlayerFace, player);
    OPTIONAL_NODE(Text, level, room, loginTime, brand);
};
