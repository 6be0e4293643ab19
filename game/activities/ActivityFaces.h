// How an event presents itself: texts and pictures of the row that runs or comes next. Empty when there are none.
#pragma once

struct ActivityFaces {
    static std::string GetActivityIcon(const std::string& activityTag, const std::string& eventParam = {});
    static std::string GetActivityTitle(const std::string& activityTag);
    static std::string GetActivityDescription(const std::string& activityTag);
    static std::string GetActivityPreNoticeTitle(const std::string& activityTag);
    static std::string GetActivityPreNoticeIcon(const std::string& activityTag);
};
