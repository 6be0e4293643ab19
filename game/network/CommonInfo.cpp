// Device and player, as analytics and the purchase server want them described.
#include "engine/data/Json.h"
#include "game/network/Requests.h"
#include "game/network/VGameNetwork.h"
#include "game/platform/VPlatformUtils.h"
#include "game/platform/analytics/VAttribution.h"
#include "game/platform/native/NativeLayer.h"
#include "game/playerdata/VUserData.h"
#include "game/runtime/Clocks.h"
#include "game/runtime/VGameRuntime.h"
#include "game/shop/purchase/VIAP.h"

// With seven digits of a second, of which the clock tells three.
static std::string clientTime() {
    int minutes = std::abs(Clock::zone) / 60;
    return Clock::Local().Text("yyyy-MM-ddTHH:mm:ss.fff") +
           Format("0000{0}{1:D2}:{2:D2}", Clock::zone < 0 ? "-" : "+", minutes / 60, minutes % 60);
}

static Json clientCustoms() {
    Json customs = Json::object();
    if (VIAP::HasCommonField()) customs["deploy_platform"] = VIAP::CommonField.store;
    customs["serverTime"] = ServerTime::Now().Utc().Text();
    customs["android_id"] = VGameNetwork::GetAndroidId();
    customs["memory"] = VPlatformUtils::Instance().GetTotalMemory();
    return customs;
}

Json VGameNetwork::GetCommonInfo(bool withClientCustoms) {
    VPlatformUtils& device = VPlatformUtils::Instance();
    Json info = Json::object();
    if (auto user = VGameRuntime::UserData()) {
        info["user_id"] = user->GetUserId();
        info["changeGroup"] = *user->UserTagGroupSwitched;
    }
    info["group_id"] = std::to_string(VGameRuntime::CurrentABTestGroup());
    info["device_id"] = device.GetUUID();
    info["game_version"] = VGameConfig::AppVersion;
    info["language"] = device.GetSystemLanguage();
    info["nation"] = device.GetCountryCode();
    info["client_time"] = clientTime();
    info["adjust_id"] = VAttribution::GetDeviceId();
    info["levelId"] = VGameRuntime::CurrentBILevel();
    info["gps_adid"] = VAttribution::GetAdvertisingId();
    if (withClientCustoms) info["clientCustoms"] = clientCustoms();
    return info;
}

Json VGameNetwork::GetSimpleCommonInfo() {
    Json info = GetCommonInfo(true);
    info.erase("group_id");
    info.erase("game_version");
    info["clientCustoms"].erase("serverTime");
    return info;
}

void VGameNetwork::AddCommonFieldsToObj(Json& content) {
    if (!NativeLayer::IsPresent()) return;
    Requests::populateJsonObjectFromDict(content, GetCommonInfo(true));
    content["buildEnv"] = VGameConfig::BuildEnv;
    content["buildNo"] = VGameConfig::BuildNumber;
}

std::string VGameNetwork::GetAndroidId() {
    constexpr NativeClass activity{"android.app.Activity"}, settings{"android.provider.Settings$Secure"};
    return settings.Call("getString", activity.Call("getContentResolver"), "android_id").Text();
}
