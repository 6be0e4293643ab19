// What the data service has counted of a player, for his year in review.
#pragma once
#include "engine/data/Record.h"

struct GetUserStatisticsRequest : JsonDataBase<GetUserStatisticsRequest> {
    SAVED(std::string, project);
    SAVED(std::string, user_id);
};

struct UserAchievement : JsonDataBase<UserAchievement> {
    SAVED(std::string, user_id);
    SAVED(std::string, first_date);
    SAVED(int64_t, coin_gain) = 0;
    SAVED(int64_t, booster_fuse) = 0;
};

struct GetUserStatisticsReply : JsonDataBase<GetUserStatisticsReply> {
    GetUserStatisticsReply();
    void GetDataFromLocal();  // what the save knows, for a service that has counted nothing
    SAVED(std::string, err_code);
    SAVED(std::optional<UserAchievement>, user_achievement);
};
