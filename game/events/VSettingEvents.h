// The player's settings: properties, provided by VGameSettings.
#pragma once
#include "game/events/VGameEvent.h"

namespace VSettingEvents {
EVENT(SoundEnabled) {
    bool enabled{};
    CREATE(enabled);
};
EVENT(MusicEnabled) {
    bool enabled{};
    CREATE(enabled);
};
EVENT(NotificationEnabled) {
    bool enabled{};
    CREATE(enabled);
};
EVENT(HighQualityEnabled) {
    bool enabled{};
    CREATE(enabled);
};
EVENT(CurrentLanguage) {
    std::string lang;
    CREATE(lang);
};
}  // namespace VSettingEvents
