#include "game/account/VPrivilegeManager.h"

#include "engine/core/Text.h"
#include "engine/data/Json.h"
#include "game/account/social/IdentityCache.h"
#include "game/playerdata/VUserData.h"

bool VPrivilegeManager::HasPrivilege(VAccountPrivilege privilege) {
    auto user = VUserData::Current();
    return user && user->HasPrivilege && VGameConfig::accountPrivileges.Contains(privilege);
}

static bool isOnServersList(const std::string& mobile) {
    List<std::string> numbers = Split(Preferences.GetString(VPrivilegeManager::SERVER_PRIVILEGE_ACCOUNT_KEY), '-');
    return std::ranges::any_of(numbers, [&](auto& number) { return Trim(number) == mobile; });
}

void VPrivilegeManager::CheckUser() {
    auto user = VUserData::Current();
    std::string mobile = Preferences.GetString(IdentityCache::Mobile);
    if (!user || user->HasPrivilege || mobile.empty()) return;
    if (VGameConfig::defaultPrivilegedAccounts.Contains(mobile))
        Log::Info("[Privilege] set to vip user by default config!");
    else if (isOnServersList(mobile))
        Log::Info("[Privilege] set to vip user by server config!");
    else
        return;
    user->HasPrivilege = true;
}

void VPrivilegeManager::LoadServerConfig(const Json& config) {
    std::string numbers = TextOf(config, "privilege_account");
    if (numbers.empty()) return Log::Info("[Privilege] no privilege account loaded from server!");
    Preferences.SetString(SERVER_PRIVILEGE_ACCOUNT_KEY, numbers);
    CheckUser();
}
