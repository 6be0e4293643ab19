#include "game/platform/analytics/VTrackingArgs.h"

#include "engine/data/Json.h"

VTrackingArgs::VTrackingArgs(std::string name, VTrackingArgTypes, float valueToSum)
    : Name(std::move(name)), ValueToSum(valueToSum), dic(Json::object()) {}

VTrackingArgs& VTrackingArgs::add(const char* key, const std::optional<std::string>& text) {
    if (text) return add(key, &text, engine::codec<std::optional<std::string>>());
    Log::Warning("tracking args {0}---filed:{1} value == null", Name, key);
    return *this;
}

VTrackingArgs& VTrackingArgs::add(const char* key, const void* value, const engine::Codec& codec) {
    JsonWriter json;
    if (dic->contains(key))
        Log::Error("bi:{0} key [{1}] already exist! ", Name, key);
    else if (codec.write(value, json, JsonStyle::Plain))
        Append(*dic, key, ParseJson(json.Finish()));
    return *this;
}

VTrackingArgs& VTrackingArgs::AddCustom(const std::string& key, const std::string& value) {
    (*dic)["clientCustoms"][key] = value;
    return *this;
}
VTrackingArgs& VTrackingArgs::AddCustom(const std::string& key, int value) {
    (*dic)["clientCustoms"][key] = value;
    return *this;
}
