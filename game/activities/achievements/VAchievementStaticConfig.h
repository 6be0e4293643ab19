// What other features know of achievements.
#pragma once

namespace VAchievement {
struct VAchievementStaticConfig {
    static constexpr int GreatAudioId = 2, PrefectAudioId = 3;  // rows of m3_praise
    static constexpr int FiveSecondNum = 5;                     // the window of CreatePronNumIn5Second
    static constexpr int AchievementVersion = 41;               // the first version of the save that had them
};
}  // namespace VAchievement
