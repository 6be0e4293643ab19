#include "game/runtime/VGameSettings.h"

#include "game/platform/VPlatformUtils.h"
#include "game/tables/VTableManager.h"
#include "game/tables/defs/VTableFeature.h"
#include "game/ui/VLocalizationManager.h"

using namespace VSettingEvents;

static bool isOn(const char* key) { return Preferences.GetInt(key, 1) != 0; }

static float defaultTimeScale() {
    auto feature = VTableManager::GetFeatureByID(1);
    return feature && feature->M3SpeedDefault == 1 ? VTableManager::GetGameConfigByID(1)->M3Speed : 1;
}

void VGameSettings::Init() {
    InitAudioInfo();
    _notificationEnabled = isOn(KEY_NOTIFICSATION);
    _highQualityEnabled = isOn(KEY_HIGH_QUALITY);
    _eraseTimeScale = Preferences.GetFloat(KEY_ERASE_TIME_SCALE, defaultTimeScale());
    std::string language = GetSavedLanguage();
    Log::Info("system language is " + language);
    VLocalizationManager::Instance()->SetCurrentLang(language);
    _currLanguage = VLocalizationManager::Instance()->CurrentLang();

    DefineProperty<SoundEnabled>([this] { return SoundEnabled::Create(_soundEnabled); });
    DefineProperty<MusicEnabled>([this] { return MusicEnabled::Create(_musicEnabled); });
    DefineProperty<NotificationEnabled>([this] { return NotificationEnabled::Create(_notificationEnabled); });
    DefineProperty<CurrentLanguage>([this] { return CurrentLanguage::Create(_currLanguage); });
    DefineProperty<HighQualityEnabled>([this] { return HighQualityEnabled::Create(_highQualityEnabled); });
}

void VGameSettings::InitAudioInfo() {
    _soundEnabled = isOn(KEY_SOUND);
    _musicEnabled = isOn(KEY_MUSIC);
}

std::string VGameSettings::GetSavedLanguage() {
    if (!Preferences.Has(KEY_LANGUAGE)) return VPlatformUtils::Instance().GetSystemLanguage();
    std::string saved = Preferences.GetString(KEY_LANGUAGE);
    Log::Info("Restore saved system language: " + saved);
    return saved;
}

template <class P> void VGameSettings::turn(bool& setting, const char* key, bool on) {
    setting = on;
    Preferences.SetInt(key, on);
    NotifyProperty<P>();
}
void VGameSettings::SetSoundEnabled(bool on) { turn<SoundEnabled>(_soundEnabled, KEY_SOUND, on); }
void VGameSettings::SetMusicEnabled(bool on) { turn<MusicEnabled>(_musicEnabled, KEY_MUSIC, on); }
void VGameSettings::SetNotificationEnabled(bool on) {
    turn<NotificationEnabled>(_notificationEnabled, KEY_NOTIFICSATION, on);
}
void VGameSettings::SetHighQualityEnabled(bool on) {
    turn<HighQualityEnabled>(_highQualityEnabled, KEY_HIGH_QUALITY, on);
}

void VGameSettings::SetCurrentLanguage(const std::string& lang) {
    VLocalizationManager::Instance()->SetCurrentLang(lang);
    _currLanguage = VLocalizationManager::Instance()->CurrentLang();
    Preferences.SetString(KEY_LANGUAGE, _currLanguage);
    NotifyProperty<CurrentLanguage>();
}
void VGameSettings::SetEraseTimeScale(float scale) {
    Preferences.SetFloat(KEY_ERASE_TIME_SCALE, _eraseTimeScale = scale);
}
