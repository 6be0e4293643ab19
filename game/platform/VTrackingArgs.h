// One analytics record: its name, and its keys in their order.
// NOT THERE YET: the common information about device and player that a record starts with.
#pragma once
#include "engine/data/JsonFwd.h"
#include "game/platform/PlatformTypes.h"

class VTrackingArgs {
public:
    explicit VTrackingArgs(std::string name, VTrackingArgTypes type = VTrackingArgTypes::Basic);

    // A key that is there already keeps its value; a text that is null gets none.
    template <class T> VTrackingArgs& Add(const char* key, const T& value) {
        if constexpr (std::is_convertible_v<const T&, std::optional<std::string>>)
            return add(key, std::optional<std::string>(value));
        else
            return add(key, &value, engine::codec<T>());
    }
    VTrackingArgs& AddCustom(const std::string& key, const std::string& value);  // into its "clientCustoms"
    VTrackingArgs& AddCustom(const std::string& key, int value);

    std::string Name;
    JsonValue dic;

private:
    VTrackingArgs& add(const char* key, const std::optional<std::string>& text);
    VTrackingArgs& add(const char* key, const void* value, const engine::Codec& codec);
};
