// The pet's room: the player's own, and that of a friend.
#pragma once
#include "game/runtime/VLogicBase.h"

class VVisitingLogic : public VLogicBase {
    ON(GameEvents::EnterFriendPetRoom, e);
    ON(GameEvents::GoToMyPetRoom);
    ON(GameEvents::GoBackToMySweetHome);
    ON(GameEvents::SendLikeInRoom);
};
