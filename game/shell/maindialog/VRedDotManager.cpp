#include "game/shell/maindialog/VRedDotManager.h"

#include "game/account/social/VSocialManagerSMS.h"
#include "game/activities/achievements/VAchievementData.h"
#include "game/activities/album/VAlbumData.h"
#include "game/activities/quests/VDailyTaskData.h"
#include "game/playerdata/VUserData.h"
#include "game/runtime/VGameRuntime.h"
#include "game/social/mail/VMailLogic.h"

bool VRedDotManager::ShouldNotifyRedeem() {
    auto config = VGameRuntime::GameConfig();
    return VUserData::Current()->GetLevel() >= std::max(config->RedeemCodeLv, config->ExchangeGiftTipsLevel) &&
           Preferences.GetInt(KeyNotifyRedeem) == 0;
}

bool VRedDotManager::ShouldNotifyAccount() {
    return VUserData::Current()->GetLevel() >= VGameRuntime::GameConfig()->PlayerCardRed &&
           !VSocialManagerSMS::IsLoggedIn() && Preferences.GetInt(KeyNotifyAccount) == 0;
}

bool VRedDotManager::ShouldNotifyQuest() {
    const VDailyTaskData& quests = *VUserData::Current()->dailyTaskData;
    return quests.isDailyTaskAvailable() && quests.HasChestUnclaimed();
}

bool VRedDotManager::ShouldNotifyAlbumGift() {
    auto& albums = *VUserData::Current()->albumData;
    return albums.IsAlbumEnabled() && albums.ClaimableAlbum();
}

bool VRedDotManager::ShouldNotifyAlbumNew() {
    auto& albums = *VUserData::Current()->albumData;
    return albums.IsAlbumEnabled() && albums.NewestAlbum();
}

bool VRedDotManager::ShouldNotifyInbox() {
    auto mail = VGameRuntime::GetLogic<VMailLogic>();
    return mail && mail->GetMailCount() > 0;
}

bool VRedDotManager::ShouldNotifyAchievement() {
    auto& achievements = *VUserData::Current()->AchievementData;
    return achievements.IsAchievementEnabled() &&
           (achievements.HasLeftAchievementsUnclaimed() || achievements.HasChestUnclaimed());
}
