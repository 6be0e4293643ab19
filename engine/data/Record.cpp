#include "engine/data/Record.h"

#include <algorithm>

#include "engine/core/Log.h"
#include "engine/core/Vector.h"
#include "engine/data/Codec.h"
#include "engine/data/Json.h"

namespace engine {
// ---- the steps on JSON ----
template <class N> static void number(Json& to, N v, JsonStyle s, std::string text) {
    if (s == JsonStyle::Save)
        to = std::move(text);
    else
        to = v;
}
void put(Json& to, bool v, JsonStyle s) { number(to, v, s, v ? "True" : "False"); }
void put(Json& to, int64_t v, JsonStyle s) { number(to, v, s, std::to_string(v)); }
void put(Json& to, uint64_t v, JsonStyle s) { number(to, v, s, std::to_string(v)); }
void put(Json& to, float v, JsonStyle s) { number(to, ParseDouble(Shortest(v)), s, Shortest(v)); }
void put(Json& to, double v, JsonStyle s) { number(to, v, s, Shortest(v)); }
bool isNull(const Json& j) { return j.is_null(); }
void put(Json& to, const std::string& v, JsonStyle) { to = v; }
void put(Json& to, const JsonValue& v, JsonStyle) { to = *v; }

[[noreturn]] static void unfit(const char* wanted, const Json& j) {
    throw Error(std::string(wanted) + " expected, not " + PrintJson(j).substr(0, 60));
}
void take(std::string& v, const Json& j) {
    if (!j.is_string()) unfit("a text", j);
    v = j.get_ref<const std::string&>();
}
void take(int64_t& v, const Json& j) {
    if (j.is_number_integer())
        v = j.get<int64_t>();
    else if (j.is_string())
        v = ParseLong(j.get_ref<const std::string&>());
    else
        unfit("an integer", j);
}
void take(uint64_t& v, const Json& j) {
    if (j.is_number_unsigned()) return void(v = j.get<uint64_t>());
    int64_t n;
    take(n, j);
    if (n < 0) throwRange(n);
    v = static_cast<uint64_t>(n);
}
void take(double& v, const Json& j) {
    if (j.is_number())
        v = j.get<double>();
    else if (j.is_string())
        v = ParseDouble(j.get_ref<const std::string&>());
    else
        unfit("a number", j);
}
void take(bool& v, const Json& j) {
    if (j.is_boolean()) return void(v = j.get<bool>());
    std::string t = j.is_string() ? j.get<std::string>() : "";
    std::transform(t.begin(), t.end(), t.begin(), [](unsigned char c) { return static_cast<char>(std::tolower(c)); });
    if (t != "true" && t != "false") unfit("True or False", j);
    v = t == "true";
}
void take(JsonValue& v, const Json& j) { *v = j; }
void throwRange(int64_t value) { throw Error("number out of range: " + std::to_string(value)); }

void start(Json& j, bool array) { j = array ? Json::array() : Json::object(); }
Json& addTo(Json& to, std::string* key) {
    if (!key) return to.emplace_back();
    Append(to, std::move(*key), nullptr);
    return to.back();
}
const Json* memberOf(const Json& from, const char* key) {
    auto i = from.find(key);
    return i == from.end() ? nullptr : &*i;
}
void dropLast(Json& to) { to.erase(--to.end()); }
void each(const Json& from, const Function<void(const std::string&, const Json&)>& f) {
    if (!from.is_structured()) unfit("a list", from);
    for (auto& [key, value] : from.items()) f(key, value);
}

// ---- records ----
void SavedFields::add(const void* self, const char* key, const void* field, uint32_t size, uint32_t align,
                      const Codec& (*codec)()) {
    auto offset = static_cast<uint32_t>(static_cast<const char*>(field) - static_cast<const char*>(self));
    all.push_back({key, offset, size, align, codec});
    seen = offset + 1;
}

// A forgotten mark loses data silently. Two records made on different grounds agree only in bytes that their constructor
// wrote: such a byte that no mark covers belongs to a forgotten field.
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
    auto hidden = [&](size_t to, const char* before) {
        for (; from < to; ++from)
            if (seen[0][from] == seen[1][from])
                return Log::Error("{0}: a field before {1} is neither SAVED nor NOT_SAVED", typeName(type.name()), before);
    };
    for (auto& f : type.fields.all) hidden(f.offset, f.key), from = std::max<size_t>(from, f.offset + f.size);
    hidden(type.size, "the end");
}

void writeRecord(const RecordType& type, const void* record, Json& to) {
    if (checkRecords && !type.fields.checked) findForgotten(type);
    for (auto& f : type.fields.all) {
        Json value;
        if (f.codec && f.codec().write(static_cast<const char*>(record) + f.offset, value, type.style))
            PutLast(to, f.key, std::move(value));
    }
}

void readRecord(const RecordType& type, void* record, const Json& from) {
    if (!from.is_object()) return;
    for (auto& f : type.fields.all) {
        if (!f.codec) continue;
        auto value = from.find(f.key);
        if (value == from.end()) continue;
        try {
            f.codec().read(static_cast<char*>(record) + f.offset, *value, type.style);
        } catch (const std::exception& e) {
            throw Error(std::string(f.key) + ": " + e.what());
        }
    }
}

std::string textOf(const Function<void(Json&)>& write) {
    Json j = Json::object();
    write(j);
    return PrintJson(j);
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

// What templates set, as short lists: [x, y], [x, y, z], [r, g, b, a].
static float at(const Json& j, size_t i, float otherwise) {
    return j.is_array() && i < j.size() ? j[i].get<float>() : otherwise;
}
template <> const Codec& codec<Vector2>() {
    static constexpr Codec c{[](const void* v, Json& to, JsonStyle) {
                                 auto& p = *static_cast<const Vector2*>(v);
                                 return to = {p.x, p.y}, true;
                             },
                             [](void* v, const Json& j, JsonStyle) {
                                 *static_cast<Vector2*>(v) = {at(j, 0, 0), at(j, 1, 0)};
                             }};
    return c;
}
template <> const Codec& codec<Vector3>() {
    static constexpr Codec c{[](const void* v, Json& to, JsonStyle) {
                                 auto& p = *static_cast<const Vector3*>(v);
                                 return to = {p.x, p.y, p.z}, true;
                             },
                             [](void* v, const Json& j, JsonStyle) {
                                 *static_cast<Vector3*>(v) = {at(j, 0, 0), at(j, 1, 0), at(j, 2, 0)};
                             }};
    return c;
}
template <> const Codec& codec<Color>() {
    static constexpr Codec c{[](const void* v, Json& to, JsonStyle) {
                                 auto& p = *static_cast<const Color*>(v);
                                 return to = {p.r, p.g, p.b, p.a}, true;
                             },
                             [](void* v, const Json& j, JsonStyle) {
                                 *static_cast<Color*>(v) = {at(j, 0, 1), at(j, 1, 1), at(j, 2, 1), at(j, 3, 1)};
                             }};
    return c;
}
}  // namespace engine
