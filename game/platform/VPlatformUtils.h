// The device: who it is, and the services that it offers. What takes a while answers through the VSDKManager's events.
#pragma once
#include "engine/core/Dict.h"
#include "engine/core/List.h"
#include "engine/core/Vector.h"
#include "game/platform/VNotification.h"

class VPlatformUtils {
public:
    static VPlatformUtils& Instance();             // the editor's variant where there is no native layer
    static void Use(Own<VPlatformUtils> variant);  // of another platform, in its place
    virtual ~VPlatformUtils() = default;

    static constexpr const char* DefaultLanguage = "EN";
    // The game's code for each language that devices name.
    static inline const Dict<std::string, std::string> LangMap{
        {"zhs", "CHS"}, {"zh", "CH"}, {"en", "EN"}, {"de", "DE"}, {"fr", "FR"}, {"it", "IT"},
        {"ja", "JP"},   {"ko", "KR"}, {"es", "ES"}, {"ru", "RU"}, {"th", "TH"}, {"pt", "PT"},
        {"in", "IN"},   {"id", "IN"}, {"nl", "DU"}, {"tr", "TR"}};
    static std::string SystemLangToLanguageCode(const std::string& sysLang);
    static std::string GenUUID(int length);  // lower-case letters

    // ---- who it is ----
    virtual std::string GetUUID() = 0;
    virtual std::string GetSystemLanguage() = 0;
    virtual std::string GetCountryCode() = 0;
    virtual std::string GetDeviceName() = 0;
    virtual std::string GetPlatform() = 0;
    virtual std::string GetPlatformVersion() = 0;
    virtual int64_t GetTotalMemory() = 0;         // megabytes
    virtual int64_t GetSystemUpTime() = 0;        // milliseconds
    virtual int64_t GetFileSystemFreeSize() = 0;  // kilobytes
    virtual std::string GetTimeZone();            // "UTC+8"; minutes are dropped
    virtual bool IsDeviceRooted() { return false; }

    // ---- its screen ----
    virtual Box GetSafeArea();  // in pixels

    // ---- notifications ----
    using Receiver = std::optional<std::string>;  // the name of the class that shows them; none: the usual one
    virtual void RequestNotificationAuthorization(const std::string& /*cbParam*/ = {}) {}
    virtual void GetNotificationAuthorization(const std::string& /*cbParam*/ = {}) {}
    virtual void OpenNotificationSettings() {}
    virtual void ScheduleNotifications(const List<VNotification::sNotification>& all,
                                       const Receiver& receiver = {}) = 0;
    virtual void ClearNotifications(const Receiver& receiver = {}) = 0;

    // ---- other apps ----
    virtual void SendEmail(const std::string& title, const std::string& body, const std::string& address) = 0;
    virtual void RateApp(const std::string& appId) = 0;
    virtual void NativeShare(const std::string& title, const std::string& content, const std::string& url,
                             const std::string& image) = 0;
    virtual void SaveImageToGallery(const std::string& folder, const std::string& imagePath) = 0;
    virtual void RequestGalleryPermission() {}
    virtual bool JoinQQGroup(const std::string& /*groupId*/, const std::string& /*key*/) { return false; }
    virtual void SetClipboard(const std::string& /*content*/) {}
    virtual std::string GetBackScheme() { return {}; }  // of the app that sent the player here
    virtual void BackToJumpApp() {}

    // ---- the system ----
    virtual void StartNetworkAccessibity() {}
    virtual void StopNetworkAccessibity() {}

    // ---- nobody calls these yet: they are for other devices and editions ----
    virtual std::string GetIpAddress();  // "?" when it has none
    virtual bool HasNavBar() { return false; }
    virtual bool IsIPhoneX() { return false; }
    virtual void NeverSleep();
    virtual void SaveVideoToGallery(const std::string& folder, const std::string& videoPath) = 0;
    virtual bool IsFbMessengerInstalled() = 0;
    virtual void ShareToFbMessenger(const std::string& title, const std::string& subtitle, const std::string& imageUrl,
                                    const std::string& url) = 0;
    virtual void ShowSystemGdpr(const std::string& title, const std::string& message, const std::string& linkTitle,
                                const std::string& linkUrl, const std::string& agreeTitle,
                                const std::string& cancelTitle) = 0;
    virtual void Exit() {}
    virtual void SetAudioSessionCategoryAmbient() {}
    virtual std::string GetAudioSessionCategory() { return {}; }
};
