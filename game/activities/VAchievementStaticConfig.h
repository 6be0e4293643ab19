// What achievements know of other tables.
#pragma once

namespace VAchievement {
struct VAchievementStaticConfig {
    static constexpr int GreatAudioId = 2, PrefectAudioId = 3;  // rows of m3_praise
};
}  // namespace VAchievement
