#include "engine/data/Record.h"

#include <algorithm>

#include "engine/core/Log.h"
#include "engine/core/Text.h"
#include "engine/core/Vector.h"
#include "engine/data/Codec.h"
#include "engine/data/Json.h"
#include "engine/data/ReplacingRecords.h"

namespace engine {
// ---- the steps on JSON ----
static void number(JsonWriter& to, std::string_view text, JsonStyle style) {
    if (style == JsonStyle::Save)
        to.Quoted(text);
    else
        to.Plain(text);
}
void put(JsonWriter& to, bool value, JsonStyle style) {
    if (style == JsonStyle::Save)
        to.Quoted(value ? "True" : "False");
    else
        to.Plain(value ? "true" : "false");
}
void put(JsonWriter& to, int64_t value, JsonStyle style) { number(to, std::to_string(value), style); }
void put(JsonWriter& to, uint64_t value, JsonStyle style) { number(to, std::to_string(value), style); }
template <class F> static void real(JsonWriter& to, F value, JsonStyle style) {
    const bool isWritable = style == JsonStyle::Save || std::isfinite(value);  // JSON has no infinite numbers
    number(to, isWritable ? Shortest(value) : "0", style);
}
void put(JsonWriter& to, float value, JsonStyle style) { real(to, value, style); }
void put(JsonWriter& to, double value, JsonStyle style) { real(to, value, style); }
void put(JsonWriter& to, const std::string& value, JsonStyle) { to.Text(value); }
void put(JsonWriter& to, const JsonValue& value, JsonStyle) { to.Plain(PrintJson(*value)); }
bool isNull(const Json& json) { return json.is_null(); }
bool isNothing(const Json& json) {
    return json.is_null() || (json.is_string() && json.get_ref<const std::string&>().empty());
}

[[noreturn]] static void unfit(const char* wanted, const Json& json) {
    throw Error(std::string(wanted) + " expected, not " + PrintJson(json).substr(0, 60));
}
void take(std::string& value, const Json& json) {
    if (!json.is_string()) unfit("a text", json);
    value = json.get_ref<const std::string&>();
}
void take(int64_t& value, const Json& json) {
    if (json.is_number_unsigned() && json.get<uint64_t>() > INT64_MAX) unfit("a smaller number", json);
    if (json.is_number_integer())
        value = json.get<int64_t>();
    else if (json.is_string())
        value = ParseLong(json.get_ref<const std::string&>());
    else
        unfit("an integer", json);
}
void take(uint64_t& value, const Json& json) {
    if (json.is_number_unsigned()) {
        value = json.get<uint64_t>();
        return;
    }
    int64_t number;
    take(number, json);
    if (number < 0) throwRange(number);
    value = static_cast<uint64_t>(number);
}
// Saves hold infinite numbers too, in the words in which they are written.
static double realIn(const std::string& text) {
    double value = 0;
    if (TryParse(text, value)) return value;
    constexpr double infinite = std::numeric_limits<double>::infinity(),
                     none = std::numeric_limits<double>::quiet_NaN();
    for (double special : {infinite, -infinite, none, -none})
        if (text == Shortest(special) || text == ToText(special)) return special;
    return ParseDouble(text);  // which says what is wrong
}
void take(double& value, const Json& json) {
    if (json.is_number())
        value = json.get<double>();
    else if (json.is_string())
        value = realIn(json.get_ref<const std::string&>());
    else
        unfit("a number", json);
}
void take(bool& value, const Json& json) {
    if (json.is_boolean()) {
        value = json.get<bool>();
        return;
    }
    const std::string text = json.is_string() ? Lower(json.get_ref<const std::string&>()) : "";
    if (text != "true" && text != "false") unfit("True or False", json);
    value = text == "true";
}
void take(JsonValue& value, const Json& json) { *value = json; }
void throwRange(int64_t value) { throw Error("number out of range: " + std::to_string(value)); }

const Json* memberOf(const Json& from, const char* key) {
    auto member = from.find(key);
    return member == from.end() ? nullptr : &*member;
}
void each(const Json& from, const Function<void(const std::string&, const Json&)>& look) {
    if (!from.is_structured()) unfit("a list", from);
    for (auto& [key, value] : from.items())
        if (!value.is_null()) look(key, value);
}

// ---- records ----
void SavedFields::add(const void* self, const char* key, const void* field, uint32_t size, const Codec& (*codec)()) {
    auto offset = static_cast<uint32_t>(static_cast<const char*>(field) - static_cast<const char*>(self));
    all.push_back({key, offset, size, codec});
    seen = offset + 1;
}

// A forgotten mark loses data silently. Two records made on different grounds agree only in bytes that their
// constructor wrote: such a byte that no mark covers belongs to a forgotten field.
static void findForgotten(const RecordType& type) {
    type.fields.checked = true;
    if (!type.look) return;
    std::vector<unsigned char> seen[2];
    for (int i : {0, 1}) {
        std::vector<std::max_align_t> memory(type.size / sizeof(std::max_align_t) + 1);
        auto* at = reinterpret_cast<unsigned char*>(memory.data());
        std::fill_n(at, type.size, i ? 0xA5 : 0x5A);
        type.look(at, [&] { seen[i].assign(at, at + type.size); });
    }
    size_t from = type.baseSize;
    auto reportField = [&](size_t to, std::string_view before) {
        for (; from < to; ++from)
            if (seen[0][from] == seen[1][from])
                return Log::Error("{0}: a field before {1} is neither SAVED nor NOT_SAVED", typeName(type.name()),
                                  before);
    };
    for (auto& field : type.fields.all) {
        reportField(field.offset, field.key);
        from = std::max<size_t>(from, field.offset + field.size);
    }
    reportField(type.size, "the end");
}

void writeRecord(const RecordType& type, const void* record, JsonWriter& to) {
    if (checkRecords && !type.fields.checked) findForgotten(type);
    for (auto& field : type.fields.all)
        if (field.codec)
            writeMember(to, field.key, [&] {
                return field.codec().write(static_cast<const char*>(record) + field.offset, to, type.style);
            });
}

static void makeNull(const Codec& codec, void* field, JsonStyle style) {
    try {
        codec.read(field, Json(), style);
    } catch (const std::exception&) {  // it cannot be null: a record's own form has left it out
    }
}

void readRecord(const RecordType& type, void* record, const Json& from) {
    if (!from.is_object()) return;
    auto next = from.begin();  // written in the order of the fields: hardly ever a search
    for (auto& field : type.fields.all) {
        if (!field.codec) continue;
        auto value = next != from.end() && next.key() == field.key ? next : from.find(field.key);
        if (value == from.end()) {
            if (ReplacingRecords::IsOn())
                makeNull(field.codec(), static_cast<char*>(record) + field.offset, type.style);
            continue;
        }
        next = std::next(value);
        try {
            field.codec().read(static_cast<char*>(record) + field.offset, *value, type.style);
        } catch (const std::exception& e) {
            throw Error(std::string(field.key) + ": " + e.what());
        }
    }
}

bool hasKey(const SavedFields& fields, std::string_view key) {
    return std::any_of(fields.all.begin(), fields.all.end(),
                       [&](auto& field) { return field.codec && field.key == key; });
}

std::string textOf(const Function<void(JsonWriter&)>& write) {
    JsonWriter to;
    to.Open('{');
    write(to);
    to.Close('}');
    return to.Finish();
}
void readText(std::string_view text, const Function<void(const Json&)>& read) { read(ParseJson(text)); }

// Made once here, so that only a .cpp with records inside its records needs Codec.h.
#define COMMON(...) template const Codec& codec<__VA_ARGS__>();
COMMON(bool)
COMMON(int)
COMMON(int64_t)
COMMON(uint32_t)
COMMON(uint64_t)
COMMON(float)
COMMON(double)
COMMON(std::string)
COMMON(std::optional<int>)
COMMON(std::optional<std::string>)
COMMON(JsonValue)
COMMON(List<int>)
COMMON(List<int64_t>)
COMMON(List<float>)
COMMON(List<bool>)
COMMON(List<std::string>)
COMMON(List<List<int>>)
COMMON(Set<int>)
COMMON(Set<std::string>)
COMMON(Dict<int, int>)
COMMON(Dict<int, int64_t>)
COMMON(Dict<int, float>)
COMMON(Dict<int, bool>)
COMMON(Dict<int, std::string>)
COMMON(Dict<int, List<int>>)
COMMON(Dict<std::string, int>)
COMMON(Dict<std::string, int64_t>)
COMMON(Dict<std::string, float>)
COMMON(Dict<std::string, bool>)
COMMON(Dict<std::string, std::string>)
COMMON(Dict<std::string, List<int>>)
COMMON(Dict<std::string, List<std::string>>)

// What templates set, as short lists: [x, y], [x, y, z], [r, g, b, a]. What they leave out is as in a new one.
template <class T> static const Codec& numbers() {
    static constexpr size_t count = sizeof(T) / sizeof(float);
    constexpr auto writeAll = [](const void* value, JsonWriter& to, JsonStyle) {
        auto* all = static_cast<const float*>(value);
        return write(List<float>(all, all + count), to, JsonStyle::Plain);
    };
    constexpr auto readAll = [](void* value, const Json& from, JsonStyle) {
        *static_cast<T*>(value) = T();
        auto* all = static_cast<float*>(value);
        for (size_t i = 0; i < std::min(count, from.size()); ++i) all[i] = from.at(i).get<float>();
    };
    static constexpr Codec codec{writeAll, readAll};
    return codec;
}
template <> const Codec& codec<Vector2>() { return numbers<Vector2>(); }
template <> const Codec& codec<Vector3>() { return numbers<Vector3>(); }
template <> const Codec& codec<Color>() { return numbers<Color>(); }
}  // namespace engine
