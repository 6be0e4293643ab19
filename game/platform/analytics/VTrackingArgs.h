// One analytics record: its name, and its keys in their order. Only those that the maker's own service takes may start
// with what is known of device and player (Basic).
#pragma once
#include "engine/core/DateTime.h"
#include "engine/core/Dict.h"
#include "engine/data/JsonFwd.h"
#include "game/platform/PlatformTypes.h"

class VTrackingArgs {
public:
    explicit VTrackingArgs(std::string name, VTrackingArgTypes type = VTrackingArgTypes::Empty, float valueToSum = 0);

    // A key that is there already keeps its value; a text that is null gets none; of a date only the day is told.
    template <class T> VTrackingArgs& Add(const char* key, const T& value) {
        if constexpr (std::is_convertible_v<const T&, std::optional<std::string>>)
            return add(key, std::optional<std::string>(value));
        else if constexpr (std::is_same_v<T, DateTime>)
            return add(key, value.Text("yyyy-MM-dd"));
        else
            return add(key, &value, engine::codec<T>());
    }
    VTrackingArgs& Set(const std::string& key, const Json& value);  // replaces the value of a key that is there
    VTrackingArgs& AddCustom(const std::string& key, const std::string& value);  // into its "clientCustoms"
    VTrackingArgs& AddCustom(const std::string& key, int value);

    const Json& Get(const char* key) const;  // null when it is missing
    const Json& ToDic() const { return *dic; }
    std::string Dump() const;
    static std::string TextForm(const Json& value);  // a text without its quotes, "True", else JSON

    // They make what a Basic and a Simple record start with.
    static Json AddBasicBiInfo();
    static Json AddSimpleBasicBiInfo();
    static Dict<std::string, std::string> GetBasicAdBiInfo();  // the basic information, for the advert service

    std::string Name;
    float ValueToSum;
    JsonValue dic;

private:
    VTrackingArgs& add(const char* key, const std::optional<std::string>& text);
    VTrackingArgs& add(const char* key, const void* value, const engine::Codec& codec);
};
