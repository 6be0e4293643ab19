#include "engine/scene/Application.h"
#include "game/ads/VRvType.h"
#include "game/runtime/GameUtils.h"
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

TEST_F(Game, RewardedVideosNeedAnAnswerAndTheNet) {
    using GameUtils::CheckRvAvailable;
    EXPECT_FALSE(CheckRvAvailable(VRvType::gem));  // nobody answers
    Add<VGameEventComponent>()->Listen<GameEvents::VGA_CheckRvAvailability>(
        [](auto& e) { e.handleAvailability(e.rvType == VRvType::gem); });
    EXPECT_TRUE(CheckRvAvailable(VRvType::gem));
    Application::hasNetwork = false;
    EXPECT_FALSE(CheckRvAvailable(VRvType::gem));
    EXPECT_TRUE(CheckRvAvailable(VRvType::gem, true));
    EXPECT_FALSE(CheckRvAvailable(VRvType::energy, true));
}

TEST_F(Game, FirstTimesComeOnce) {
    int calls = 0;
    for (int i = 0; i < 2; ++i) GameUtils::DoActionInFirstTime("key", [&] { ++calls; });
    GameUtils::DoActionInFirstTime("other");
    GameUtils::DoActionInFirstTime("other", [&] { ++calls; });
    EXPECT_EQ(calls, 1);
    EXPECT_ANY_THROW(GameUtils::DoActionInFirstTime("fails", [] { throw Error(""); }));
    GameUtils::DoActionInFirstTime("fails", [&] { ++calls; });
    EXPECT_EQ(calls, 1);
}

TEST_F(Game, StackTracesNameTheirCallers) {
    std::string trace = GameUtils::StackTrace();
    EXPECT_NE(
        trace.find("SettingsTest.cpp FullName: Game_StackTracesNameTheirCallers_Test Function: TestBody() Line: "),
        trace.npos)
        << trace;
}
