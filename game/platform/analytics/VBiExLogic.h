// Makes analytics records of ordinary game events. Those that exist for analytics alone (BI_EVENT) log themselves.
#pragma once
#include "game/playerdata/AnotherPlayer.h"
#include "game/runtime/VLogicBase.h"

class VBiExLogic : public VLogicBase {
public:
    // Furniture groups and single pieces number their price types differently.
    static std::string getCostTypeForFurGroup(int priceType);
    static std::string getCostType(int priceType);
    static bool shouldLevelBeRecorded(int levelId);

    // The social ids that this device has seen. Nobody tells of any yet.
    bool isNewFacebookId(const std::string& id) const;
    void addNewFacebookId(const std::string& id);

private:
    void registerEvents() override { handleFacebookIds(); }
    void handleFacebookIds();

    ON(GameEvents::FteStart, e);
    ON(GameEvents::FteEnd, e);
    ON(GameEvents::UserDataStableFromServer);
    ON(GameEvents::ObtainFurnitureGroup, e);
    ON(GameEvents::ObtainFurniture, e);
    ON(GameEvents::NewRoomUnlocked, e);
    ON(GameEvents::NewHouseUnlocked, e);
    ON(GameEvents::ShareCompleted, e);
    ON(GameEvents::EraseStartGame, e);
    ON(GameEvents::VGH_ChangeFurniture, e);
    ON(GameEvents::VGF_EndLevel, e);
    ON(GameEvents::UserProfileExceptionGot, e);
    ON(GameEvents::SaveOnlineTime, e);
    ON(JuiceActiveEvent::BiCostTarget, e);
    ON(FriendEvent::FriendRequestRemoveFriendSuccess, e);

    PerPlayer<bool> _hasReportedStart = false;
    List<std::string> m_facebookIds;
};
