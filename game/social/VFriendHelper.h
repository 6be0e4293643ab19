// What others ask about friends. NOT THERE YET.
#pragma once

class VSocialFriendInfo {};

class VFriendHelper {
public:
    static VSocialFriendInfo SelfFriendInfo() { return {}; }
};
