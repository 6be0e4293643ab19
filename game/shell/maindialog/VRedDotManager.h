// Whether something waits behind the entries of the settings and of the manage dialog.
#pragma once
#include "game/runtime/Singleton.h"

class VRedDotManager : public SingletonNew<VRedDotManager> {
public:
    // Preferences: 1 once the entry was opened.
    static constexpr const char* KeyNotifyRedeem = "Click_Show_Redeem_Code_Dialog";
    static constexpr const char* KeyNotifyAccount = "notify_player_card";

    static bool ShouldNotifyRedeem();
    static bool ShouldNotifyAccount();
    static bool ShouldNotifyQuest();
    static bool ShouldNotifyAlbumGift();
    static bool ShouldNotifyAlbumNew();
    static bool ShouldNotifyInbox();
    static bool ShouldNotifyAchievement();
};
