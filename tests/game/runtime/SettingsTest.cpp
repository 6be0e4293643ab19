#include "game/runtime/VGameSettings.h"
#include "game/tables/VTableManager.h"
#include "game/tables/defs/VTableFeature.h"

namespace {
struct Listener : VComponentBase {
    std::string heard;
    ON(VSettingEvents::MusicEnabled, e) { heard += e.enabled ? "on " : "off "; }
    ON(VSettingEvents::CurrentLanguage, e) { heard += e.lang + " "; }
};
}  // namespace

TEST_F(Game, AFirstStartHasEverythingOn) {
    Fill(VTableManager::GetFeature(), {{{"ID_ID", "1"}, {"ID_M3_SPEED_DEFAULT", "1"}}});
    Fill(VTableManager::GetGameConfig(), {{{"ID_ID", "1"}, {"ID_M3_SPEED", "1.5"}}});
    auto settings = VGameSettings::Instance();
    settings->Init();
    EXPECT_TRUE(settings->soundEnabled() && settings->musicEnabled());
    EXPECT_TRUE(settings->notificationEnabled() && settings->highQualityEnabled());
    EXPECT_EQ(settings->eraseTimeScale(), 1.5f);
    EXPECT_EQ(settings->currentLanguage(), "CHS");
}

TEST_F(Game, SettingsAreKeptAndTold) {
    Preferences.SetInt("settings.music", 0);
    Preferences.SetString("settings.lang", "XX");  // no longer there
    auto settings = VGameSettings::Instance();
    settings->Init();
    auto late = Add<Listener>();
    settings->SetMusicEnabled(true);
    settings->SetCurrentLanguage("YY");
    EXPECT_EQ(late->heard, "off CHS on CHS ");
    settings->SetEraseTimeScale(2);
    settings->SetSoundEnabled(false);
    EXPECT_EQ(Preferences.GetInt("settings.music"), 1);
    EXPECT_EQ(Preferences.GetString("settings.lang"), "CHS");
    settings->Init();
    EXPECT_EQ(settings->eraseTimeScale(), 2);
    EXPECT_FALSE(settings->soundEnabled());
}
