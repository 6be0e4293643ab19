// What others ask about friends. NOT THERE YET.
#pragma once
#include "game/social/friends/VSocialFriendInfo.h"

class VFriendHelper {
public:
    static VSocialFriendInfo SelfFriendInfo() { return {}; }
    static List<VSocialFriendInfo> FriendList() { return {}; }
};
