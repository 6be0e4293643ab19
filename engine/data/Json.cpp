#include "engine/data/Json.h"

#include "engine/core/Number.h"

// Much of what walks through JSON calls itself: a text of a million brackets would end the process.
static bool isTooDeep(std::string_view text) {
    constexpr int deepest = 200;
    int depth = 0;
    bool quoted = false;
    for (size_t i = 0; i < text.size() && depth <= deepest; ++i) {
        char c = text[i];
        if (c == '"') quoted = !quoted;
        if (quoted) {
            i += c == '\\';
        } else {
            depth += c == '[' || c == '{';
            depth -= c == ']' || c == '}';
        }
    }
    return depth > deepest;
}

bool TryParseJson(std::string_view text, Json& out) {
    if (isTooDeep(text)) return false;
    Json j = Json::parse(text, nullptr, false);
    if (j.is_discarded()) return false;
    out = std::move(j);
    return true;
}
Json ParseJson(std::string_view text) {
    Json j = Json::object();
    TryParseJson(text, j);
    return j;
}
std::string PrintJson(const Json& j, int indent) { return j.dump(indent, ' ', false, Json::error_handler_t::replace); }

void Append(Json& object, std::string key, Json value) {
    if (object.is_null()) object = Json::object();
    using Members = Json::object_t::Container;
    static_cast<Members&>(object.get_ref<Json::object_t&>()).emplace_back(std::move(key), std::move(value));
}

const Json& ChildOf(const Json& object, const char* key) {
    static const Json none;
    if (!object.is_object()) return none;
    auto i = object.find(key);
    return i == object.end() ? none : *i;
}
std::string TextOf(const Json& object, const char* key, std::string otherwise) {
    const Json& v = ChildOf(object, key);
    return v.is_string() ? v.get<std::string>() : std::move(otherwise);
}
int64_t IntOf(const Json& object, const char* key, int64_t otherwise) {
    const Json& v = ChildOf(object, key);
    if (v.is_number_integer()) return v.get<int64_t>();
    if (v.is_number()) return ToInt(v.get<double>());
    if (v.is_string()) TryParse(v.get_ref<const std::string&>(), otherwise);
    return otherwise;
}
double NumberOf(const Json& object, const char* key, double otherwise) {
    const Json& v = ChildOf(object, key);
    if (v.is_number()) return v.get<double>();
    if (v.is_string()) TryParse(v.get_ref<const std::string&>(), otherwise);
    return otherwise;
}
bool BoolOf(const Json& object, const char* key, bool otherwise) {
    const Json& v = ChildOf(object, key);
    return v.is_boolean() ? v.get<bool>() : otherwise;
}

JsonValue::JsonValue() : j_(std::make_unique<Json>()) {}
JsonValue::JsonValue(const Json& j) : j_(std::make_unique<Json>(j)) {}
JsonValue::JsonValue(const JsonValue& o) : JsonValue(*o) {}
JsonValue::JsonValue(JsonValue&& o) noexcept : JsonValue() { j_.swap(o.j_); }
JsonValue& JsonValue::operator=(JsonValue o) noexcept {
    j_.swap(o.j_);
    return *this;
}
JsonValue::~JsonValue() = default;
