// How an event presents itself: texts and pictures of its row in the table event. Empty when there are none.
#pragma once

struct ActivityFaces {
    // ---- of the row that runs. With an eventParam only rows that have it as their first parameter count ----
    static std::string GetActivityIcon(const std::string& activityTag, const std::string& eventParam = {});
    static std::string GetActivityTitle(const std::string& activityTag);
    static std::string GetActivityDescription(const std::string& activityTag);

    // ---- of the row that runs or comes next ----
    static std::string GetActivityPreNoticeTitle(const std::string& activityTag);
    static std::string GetActivityPreNoticeIcon(const std::string& activityTag);
};
