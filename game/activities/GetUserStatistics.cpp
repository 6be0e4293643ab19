#include "game/activities/GetUserStatistics.h"

#include "engine/data/Codec.h"
#include "game/activities/achievements/VAchievementHelper.h"
#include "game/playerdata/VUserData.h"
#include "game/tables/VGameTableTools.h"

GetUserStatisticsReply::GetUserStatisticsReply() = default;

// Nobody is told that he has done nothing all year.
void GetUserStatisticsReply::GetDataFromLocal() {
    constexpr int achievementOfSpecials = 1;
    auto user = VUserData::Current();
    const int64_t spent = VGameTableTools::GetAllMainRoomFurConsumeCoinTotalNum() -
                          VGameTableTools::GetAllMainRoomLockFurConsumeCoinTotalNum();
    UserAchievement& own = user_achievement.emplace();
    own.user_id = user->GetUserId();
    own.first_date = user->LocalFirstLoginTime().Utc().Text("yyyy-MM-dd HH:mm:ss");
    own.coin_gain = user->GetCoins() + spent;
    own.booster_fuse = VAchievementHelper::AchievementData().GetProgress(achievementOfSpecials);
    if (own.coin_gain < 1) own.coin_gain = Random::Range(1000, 1101);
    if (own.booster_fuse < 1) own.booster_fuse = Random::Range(50, 60);
}
