#pragma once
#include "engine/core/NamedEnum.h"

// What one player sends another. The server knows them by name.
NAMED_ENUM(VFriendNotifyType, NOTIFY_INVALID, FRIEND_APPLY, ENERGY_SEND, ENERGY_ASK, LIKE, GUILD_INVITE)
NAMED_ENUM(VFriendHandleOp, Accept, Reject)

NAMED_ENUM(VFriendTabType, Recommend, Friend, Notify)
// In the state `Friend` the tab of friends lets the player choose whom to remove.
NAMED_ENUM(VFriendListState, Normal, Friend)

NAMED_ENUM(VInviteNewerState, INVALID, OPEN, END)
