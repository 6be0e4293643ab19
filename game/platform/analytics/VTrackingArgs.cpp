/*
 * Builds the content of analytics records. Constructing a record takes a snapshot of device and
 * player facts or starts from an empty object, and the Add calls then put the record's own keys
 * behind that. Whatever Add stores passes through the add that takes a codec, which leaves an
 * existing key alone, while Set and AddCustom overwrite. TextForm gives the plain text of a value,
 * which Dump and GetBasicAdBiInfo rely on.
 */
#include "game/platform/analytics/VTrackingArgs.h"

#include "engine/core/Digest.h"
#include "engine/data/Json.h"
#include "game/account/VChannelInfo.h"
#include "game/account/certification/VCertificationHelper.h"
#include "game/activities/streak/VUserConstantWinData.h"
#include "game/network/VGameNetwork.h"
#include "game/platform/VPlatformUtils.h"
#include "game/playerdata/EnergyData.h"
#include "game/playerdata/VUserData.h"
#include "game/runtime/VGameConfig.h"
#include "game/runtime/VGameRuntime.h"
#include "game/runtime/VGameSettings.h"

// ---- the basic information ----

static void addClient(Json& info) {
    info["version"] = std::to_string(VGameConfig::NativeVersion);
    // Without current user data the key is left out altogether, not sent as an empty text.
    if (VUserData::Current()) info["clientId"] = VUserData::GetClientId();
    // Each call makes a new id. VTrackingBiCache puts its own in this place when it takes the
    // record.
    info["logId"] = RandomUuid();
    info["device"] = VPlatformUtils::Instance().GetDeviceName();
}

static void addSystem(Json& info) {
    info["deviceOsVersion"] = VPlatformUtils::Instance().GetPlatformVersion();
    info["buildEnv"] = VGameConfig::BuildEnv;
}

static void addPlayer(Json& info, VUserData& player) {
    info["constantWinCount"] = player.constantWinData->constantWinCount();
    // Unlimited energy is told as -1, which keeps it apart from an energy of 0.
    info["energy"] = player.energyData->hasUnlimitedEnergy() ? -1 : player.energyData->curValue();
    info["fixedLevel"] = std::to_string(player.GetLevel());
    info["anti_addiction"] = VCertificationHelper::GetBiCertificationState();
}

Json VTrackingArgs::AddBasicBiInfo() {
    Json info = VGameNetwork::GetCommonInfo(true);
    info["platform"] = VPlatformUtils::Instance().GetPlatform();
    info["channel"] = VChannelInfo::GetChannelName();
    addClient(info);
    info["notificationStat"] = VGameRuntime::NotifyAuthorizationStateNum();
    auto settings = VGameSettings::Instance();  // gone when the app is ending
    // The whole && is the condition of the ?:, so 0 is told both when the settings are gone and
    // when notifications are off.
    info["notificationSwitcher"] = settings && settings->notificationEnabled() ? 1 : 0;
    addSystem(info);
    if (auto player = VUserData::Current()) addPlayer(info, *player);
    return info;
}

Json VTrackingArgs::AddSimpleBasicBiInfo() {
    Json info = VGameNetwork::GetSimpleCommonInfo();
    info["platform"] = VPlatformUtils::Instance().GetPlatform();
    addClient(info);
    addSystem(info);
    return info;
}

// Flattens the basic information: the number 12 becomes "12" and a nested object becomes its JSON
// text. A null is left out, because TextForm would make it look like an empty text.
Dict<std::string, std::string> VTrackingArgs::GetBasicAdBiInfo() {
    Dict<std::string, std::string> texts;
    const Json info = AddBasicBiInfo();
    for (auto& [key, value] : info.items())
        if (!value.is_null()) texts[key] = TextForm(value);
    return texts;
}

// A type other than Basic and Simple starts as an empty object and not as null, so that keys can
// be looked up and walked through from the beginning.
static Json beginningOf(VTrackingArgTypes type) {
    if (type == VTrackingArgTypes::Basic) return VTrackingArgs::AddBasicBiInfo();
    if (type == VTrackingArgTypes::Simple) return VTrackingArgs::AddSimpleBasicBiInfo();
    return Json::object();
}

// ---- a record's own keys ----

VTrackingArgs::VTrackingArgs(std::string name, VTrackingArgTypes type, float valueToSum)
    : Name(std::move(name)), ValueToSum(valueToSum), dic(beginningOf(type)) {}

// A null text ends here with a line in the log. One that is there goes on to the codec, and so
// meets the same check for a duplicate key as other values.
VTrackingArgs& VTrackingArgs::add(const char* key, const std::optional<std::string>& text) {
    if (text) return add(key, &text, engine::codec<std::optional<std::string>>());
    Log::Info("tracking args {0}---filed:{1} value == null", Name, key);  // it has no such key
    return *this;
}

// The void pointer hides the type, so `value` must point at exactly what the codec was made for;
// Add pairs the two. The value is written as JSON and parsed again, which gives dic a tree
// whatever the type was. If the codec reports false, the record gets no such key.
VTrackingArgs& VTrackingArgs::add(const char* key, const void* value, const engine::Codec& codec) {
    if (dic->contains(key)) {
        const bool isHarmless = std::string_view(key) == "levelId";  // the basic information names the same level
        if (!isHarmless) Log::Error("bi:{0} key [{1}] already exist! ", Name, key);
        return *this;
    }
    JsonWriter json;
    if (codec.write(value, json, JsonStyle::Plain)) Append(*dic, key, ParseJson(json.Finish()));
    return *this;
}

VTrackingArgs& VTrackingArgs::Set(const std::string& key, const Json& value) {
    (*dic)[key] = value;
    return *this;
}

// The first call creates the "clientCustoms" object. A key given twice keeps the later value,
// unlike with Add.
VTrackingArgs& VTrackingArgs::AddCustom(const std::string& key, const std::string& value) {
    (*dic)["clientCustoms"][key] = value;
    return *this;
}

VTrackingArgs& VTrackingArgs::AddCustom(const std::string& key, int value) {
    (*dic)["clientCustoms"][key] = value;
    return *this;
}

const Json& VTrackingArgs::Get(const char* key) const { return ChildOf(*dic, key); }

std::string VTrackingArgs::TextForm(const Json& value) {
    if (value.is_string()) return value.get<std::string>();
    if (value.is_boolean()) return Format("{0}", value.get<bool>());
    return value.is_null() ? "" : PrintJson(value);
}

std::string VTrackingArgs::Dump() const {
    std::string text = Format("-----tracking name:{0},valuetoSum:{1}\n", Name, ValueToSum);
    for (auto& [key, value] : dic->items()) text += Format("|key:{0},value:{1}|", key, TextForm(value));
    return text + '\n';
}
