#include "game/platform/native/VPlatformUtilsEditor.h"

#include "engine/core/Clock.h"
#include "engine/core/Digest.h"
#include "engine/core/Text.h"
#include "engine/io/Files.h"
#include "engine/scene/Application.h"
#include "engine/view/Screen.h"
#include "game/platform/VSDKManager.h"

std::string VPlatformUtilsEditor::GetUUID() {
    constexpr const char *key = "udid", *prefix = "NooklyCN.";
    constexpr int letters = 16;  // a guest signs in with it: nobody shall guess it
    if (Preferences.GetString(key).empty()) Preferences.SetString(key, GenUUID(letters));
    std::string id = Preferences.GetString(key);
    return id.starts_with(prefix) ? id : prefix + id;
}

std::string VPlatformUtilsEditor::GetSystemLanguage() {
    const char* locale = std::getenv("LANG");  // "zh_CN.UTF-8"
    std::string language = std::string(locale ? locale : "").substr(0, 2);
    // Tools speak only these and English, fewer languages than phones.
    bool isKnown = List<std::string>{"zh", "fr", "de", "it", "ja", "ko"}.Contains(language);
    return isKnown ? SystemLangToLanguageCode(language) : DefaultLanguage;
}

// Tools have no boot to count from; the date stands in for it.
int64_t VPlatformUtilsEditor::GetSystemUpTime() { return Clock::Utc().Milliseconds(); }

int64_t VPlatformUtilsEditor::GetFileSystemFreeSize() { return (Files::FreeSpace("/") + 1023) / 1024; }

Box VPlatformUtilsEditor::SafeAreaOf(float width, float height) {
    constexpr float longSide = 2436, shortSide = 1125, notch = 100;
    if (width == longSide && height == shortSide) return {notch, 0, width - 2 * notch, height};
    if (width == shortSide && height == longSide) return {0, notch, width, height - 2 * notch};
    return {0, 0, width, height};
}

Box VPlatformUtilsEditor::GetSafeArea() { return SafeAreaOf(Screen::pixels.x, Screen::pixels.y); }

void VPlatformUtilsEditor::GetNotificationAuthorization(const std::string&) {
    VSDKManager::Instance()->VelSDK_GetNotificationSettings(VSDKManager::Authorized);
}

std::string VPlatformUtilsEditor::MyEscapeURL(const std::string& text) { return Replace(UrlEncode(text), "+", "%20"); }

void VPlatformUtilsEditor::SendEmail(const std::string& title, const std::string& body, const std::string& address) {
    Application::openUrl("mailto:" + address + "?subject=" + MyEscapeURL(title) + "&body=" + MyEscapeURL(body));
}

void VPlatformUtilsEditor::RateApp(const std::string& url) { Application::openUrl(url); }

void VPlatformUtilsEditor::SaveImageToGallery(const std::string&, const std::string&) {
    VSDKManager::Instance()->VelSDK_SucceedInSavingImageToGallery();
}
