#include "engine/data/Record.h"

#include <algorithm>

#include "engine/core/Log.h"
#include "engine/core/Vector.h"
#include "engine/data/Codec.h"
#include "engine/data/Json.h"
#include "engine/data/Replacing.h"

namespace engine {
// ---- the steps on JSON ----
static void number(JsonWriter& to, std::string_view text, JsonStyle s) {
    s == JsonStyle::Save ? to.Quoted(text) : to.Plain(text);
}
void put(JsonWriter& to, bool v, JsonStyle s) {
    if (s == JsonStyle::Save)
        to.Quoted(v ? "True" : "False");
    else
        to.Plain(v ? "true" : "false");
}
void put(JsonWriter& to, int64_t v, JsonStyle s) { number(to, std::to_string(v), s); }
void put(JsonWriter& to, uint64_t v, JsonStyle s) { number(to, std::to_string(v), s); }
template <class F> static void real(JsonWriter& to, F v, JsonStyle s) {
    number(to, s == JsonStyle::Save || std::isfinite(v) ? Shortest(v) : "0", s);  // JSON has no infinite numbers
}
void put(JsonWriter& to, float v, JsonStyle s) { real(to, v, s); }
void put(JsonWriter& to, double v, JsonStyle s) { real(to, v, s); }
void put(JsonWriter& to, const std::string& v, JsonStyle) { to.Text(v); }
void put(JsonWriter& to, const JsonValue& v, JsonStyle) { to.Plain(PrintJson(*v)); }
bool isNull(const Json& j) { return j.is_null(); }
bool isNothing(const Json& j) { return j.is_null() || (j.is_string() && j.get_ref<const std::string&>().empty()); }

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

const Json* memberOf(const Json& from, const char* key) {
    auto i = from.find(key);
    return i == from.end() ? nullptr : &*i;
}
void each(const Json& from, const Function<void(const std::string&, const Json&)>& f) {
    if (!from.is_structured()) unfit("a list", from);
    for (auto& [key, value] : from.items())
        if (!value.is_null()) f(key, value);
}

// ---- records ----
void SavedFields::add(const void* self, const char* key, const void* field, uint32_t size, uint32_t align,
                      const Codec& (*codec)()) {
    auto offset = static_cast<uint32_t>(static_cast<const char*>(field) - static_cast<const char*>(self));
    all.push_back({key, offset, size, align, codec});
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
    auto hidden = [&](size_t to, std::string_view before) {
        for (; from < to; ++from)
            if (seen[0][from] == seen[1][from])
                return Log::Error("{0}: a field before {1} is neither SAVED nor NOT_SAVED", typeName(type.name()),
                                  before);
    };
    for (auto& f : type.fields.all) {
        hidden(f.offset, f.key);
        from = std::max<size_t>(from, f.offset + f.size);
    }
    hidden(type.size, "the end");
}

void writeRecord(const RecordType& type, const void* record, JsonWriter& to) {
    if (checkRecords && !type.fields.checked) findForgotten(type);
    for (auto& f : type.fields.all)
        if (f.codec)
            writeMember(to, f.key,
                        [&] { return f.codec().write(static_cast<const char*>(record) + f.offset, to, type.style); });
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
    for (auto& f : type.fields.all) {
        if (!f.codec) continue;
        auto value = next != from.end() && next.key() == f.key ? next : from.find(f.key);
        if (value == from.end()) {
            if (ReplacingRecords::IsOn()) makeNull(f.codec(), static_cast<char*>(record) + f.offset, type.style);
            continue;
        }
        next = std::next(value);
        try {
            f.codec().read(static_cast<char*>(record) + f.offset, *value, type.style);
        } catch (const std::exception& e) {
            throw Error(std::string(f.key) + ": " + e.what());
        }
    }
}

bool hasKey(const SavedFields& fields, std::string_view key) {
    return std::any_of(fields.all.begin(), fields.all.end(), [&](auto& f) { return f.codec && f.key == key; });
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
    static constexpr Codec c{[](const void* v, JsonWriter& to, JsonStyle) {
                                 auto* all = static_cast<const float*>(v);
                                 return write(List<float>(all, all + count), to, JsonStyle::Plain);
                             },
                             [](void* v, const Json& from, JsonStyle) {
                                 *static_cast<T*>(v) = T();
                                 for (size_t i = 0; i < std::min(count, from.size()); ++i)
                                     static_cast<float*>(v)[i] = from.at(i).get<float>();
                             }};
    return c;
}
template <> const Codec& codec<Vector2>() { return numbers<Vector2>(); }
template <> const Codec& codec<Vector3>() { return numbers<Vector3>(); }
template <> const Codec& codec<Color>() { return numbers<Color>(); }
}  // namespace engine
