// Reports how far new players come: each step once for an installation, numbered in the order in which they happen.
#pragma once
#include "game/runtime/VLogicBase.h"

class VFunnelLogic : public VLogicBase {
public:
    static constexpr const char* KEY_APP_LAUNCH = "app_launch";
    static constexpr const char* KEY_NEW_PLAYER_START_MOVIE = "new_player_start_movie";
    static constexpr const char* KEY_NEW_PLAYER_END_MOVIE = "new_player_end_movie";
    static constexpr const char* KEY_START_ANTI_ADDICTION = "start_anti_addiction";
    static constexpr const char* KEY_END_ANTI_ADDICTION = "end_anti_addiction";
    static constexpr int INVALID_LEVEL_ID = -1;
    static constexpr int MAX_START_END_LEVEL = 30;

    // These work before the logic is awake.
    static void appLaunch() { LogFunnel(KEY_APP_LAUNCH); }
    static void newPlayerStartMovie() { LogFunnel(KEY_NEW_PLAYER_START_MOVIE); }
    static void newPlayerEndMovie() { LogFunnel(KEY_NEW_PLAYER_END_MOVIE); }
    static void startAntiAddiction() { LogFunnel(KEY_START_ANTI_ADDICTION); }
    static void endAntiAddiction() { LogFunnel(KEY_END_ANTI_ADDICTION); }

    static void LogFunnel(const std::string& step, const std::optional<std::string>& storyId = {});
    // The level that a tutorial belongs to, if the funnel follows that one.
    static int getNewGuideLevelId(const std::string& fteId, const std::string& objectName);

private:
    ON(GameEvents::StoryStart, e);
    ON(GameEvents::StoryEnd, e);
    ON(GameEvents::FteStart, e);
    ON(GameEvents::FteEnd, e);
    ON(GameEvents::EraseStartGame, e);
    ON(GameEvents::VGF_EndLevel, e);
    ON(GameEvents::FteStepFinishBi, e);
    ON(GameEvents::LogFunnelManually, e) { LogFunnel(e.log); }
    ON(GameEvents::StoryContentFinishBi, e);
    ON(VUIEvents::DialogPush, e);
};
