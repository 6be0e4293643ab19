#include "game/activities/GetUserStatistics.h"

#include "engine/data/Codec.h"

GetUserStatisticsReply::GetUserStatisticsReply() = default;
