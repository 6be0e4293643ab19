#include "game/platform/VPlatformUtils.h"

#include <random>

#include <arpa/inet.h>
#include <netdb.h>
#include <unistd.h>

#include "engine/host/Host.h"
#include "engine/view/Screen.h"
#include "game/platform/native/VPlatformUtilsAndroid.h"
#include "game/platform/native/VPlatformUtilsEditor.h"

static Own<VPlatformUtils> makeVariant() {
    bool isNative = NativeLayer::IsPresent();
    Log::Info(isNative ? "platform utils android" : "platform utils editor");
    return isNative ? Own<VPlatformUtils>(new VPlatformUtilsAndroid) : Own<VPlatformUtils>(new VPlatformUtilsEditor);
}

static Own<VPlatformUtils> variantInUse;

VPlatformUtils& VPlatformUtils::Instance() {
    if (!variantInUse) variantInUse = makeVariant();
    return *variantInUse;
}

void VPlatformUtils::Use(Own<VPlatformUtils> variant) { variantInUse = std::move(variant); }

std::string VPlatformUtils::SystemLangToLanguageCode(const std::string& sysLang) {
    return LangMap.Get(sysLang, DefaultLanguage);
}

// From the system, letter by letter: the game's generator would repeat it with a seed, and any seed makes fewer ids
// than there are guests, of whom two would share an account.
std::string VPlatformUtils::GenUUID(int length) {
    std::random_device system;
    std::uniform_int_distribution<int> letter('a', 'z');
    std::string id;
    for (int i = 0; i < length; ++i) id += static_cast<char>(letter(system));
    return id;
}

std::string VPlatformUtils::GetIpAddress() {
    char host[256] = {};
    gethostname(host, sizeof host - 1);
    addrinfo wanted{};
    wanted.ai_family = AF_INET;
    addrinfo* found = nullptr;
    if (int error = getaddrinfo(host, nullptr, &wanted, &found)) {
        Log::Warning(gai_strerror(error));
        return "?";
    }
    char last[INET_ADDRSTRLEN] = "?";
    for (addrinfo* one = found; one; one = one->ai_next)
        inet_ntop(AF_INET, &reinterpret_cast<sockaddr_in*>(one->ai_addr)->sin_addr, last, sizeof last);
    freeaddrinfo(found);
    return last;
}

std::string VPlatformUtils::GetTimeZone() {
    int hours = Clock::zone / 3600;
    return Format("UTC{0}{1}", hours < 0 ? "" : "+", hours);
}

Box VPlatformUtils::GetSafeArea() { return {0, 0, Screen::pixels.x, Screen::pixels.y}; }

void VPlatformUtils::NeverSleep() { Host::KeepScreenOn(); }
