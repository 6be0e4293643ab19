// A player's card. NOT THERE YET: its contents.
#pragma once
#include "game/runtime/VComponentBase.h"
#include "game/social/friends/VFriendHelper.h"

class VMainFriendMessageDetailDialog : public VComponentBase {
public:
    void Init(const VSocialFriendInfo& /*info*/) {}
};
