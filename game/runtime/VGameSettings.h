// What the player set on this device. Kept at once, and told to everybody as the properties VSettingEvents, but for the
// board's speed.
#pragma once
#include "game/runtime/Singleton.h"
#include "game/runtime/VBehaviourBase.h"

class VGameSettings : public Singleton<VGameSettings, VelSDK::VBehaviourBase> {
public:
    static constexpr const char* KEY_SOUND = "settings.sound";
    static constexpr const char* KEY_MUSIC = "settings.music";
    static constexpr const char* KEY_NOTIFICSATION = "settings.notification";
    static constexpr const char* KEY_HIGH_QUALITY = "settings.highQuality";
    static constexpr const char* KEY_ERASE_TIME_SCALE = "settings.eraseTimeScale";
    static constexpr const char* KEY_LANGUAGE = "settings.lang";

    void Init();           // needs the tables
    void InitAudioInfo();  // for the login screen, which comes before them
    static std::string GetSavedLanguage();

    bool soundEnabled() const { return _soundEnabled; }
    bool musicEnabled() const { return _musicEnabled; }
    bool notificationEnabled() const { return _notificationEnabled; }
    bool highQualityEnabled() const { return _highQualityEnabled; }
    const std::string& currentLanguage() const { return _currLanguage; }
    float eraseTimeScale() const { return _eraseTimeScale; }  // of the board, from the next level on

    void SetSoundEnabled(bool on);
    void SetMusicEnabled(bool on);
    void SetNotificationEnabled(bool on);
    void SetHighQualityEnabled(bool on);
    void SetCurrentLanguage(const std::string& lang);  // Chinese when there are no texts in that one
    void SetEraseTimeScale(float scale);

private:
    template <class P> void turn(bool& setting, const char* key, bool on);
    bool _soundEnabled = true, _musicEnabled = true, _notificationEnabled = true, _highQualityEnabled = true;
    std::string _currLanguage;
    float _eraseTimeScale = 1;
};
