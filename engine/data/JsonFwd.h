// JSON by name: for headers. The whole of it is engine/data/Json.h, which only .cpp files include.
#pragma once
#include <memory>

#include <nlohmann/json_fwd.hpp>

using Json = nlohmann::ordered_json;
class JsonWriter;

// A JSON value as a member: kept as it came, copied as a value.
class JsonValue {
public:
    JsonValue();
    JsonValue(const Json& j);
    JsonValue(const JsonValue& o);
    JsonValue(JsonValue&&) noexcept;
    JsonValue& operator=(JsonValue o) noexcept;
    ~JsonValue();
    Json& operator*() { return *j_; }
    const Json& operator*() const { return *j_; }
    Json* operator->() { return j_.get(); }
    const Json* operator->() const { return j_.get(); }

private:
    std::unique_ptr<Json> j_;
};
