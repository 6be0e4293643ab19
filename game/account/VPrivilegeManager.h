// Some accounts, known by their mobile numbers, may open what the rules keep closed. Once granted it stays in the save.
#pragma once
#include "engine/data/JsonFwd.h"
#include "game/account/AccountTypes.h"

class VPrivilegeManager {
public:
    static constexpr const char* SERVER_PRIVILEGE_ACCOUNT_KEY = "server.privilege.accounts";
    static bool HasPrivilege(VAccountPrivilege privilege);
    static void CheckUser();  // grants it to a player whose number is on a list
    static void LoadServerConfig(const Json& config);
};
