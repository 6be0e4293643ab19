// How the types of SAVED and PROP members are written. For the .cpp of a record that holds other records.
#pragma once
#include "engine/core/NamedEnum.h"
#include "engine/core/Number.h"
#include "engine/data/JsonWriter.h"
#include "engine/data/Record.h"

namespace engine {
// The few steps on JSON that the templates below need, without nlohmann's header (2 s a file).
void put(JsonWriter& to, bool v, JsonStyle s);
void put(JsonWriter& to, int64_t v, JsonStyle s);
void put(JsonWriter& to, uint64_t v, JsonStyle s);
void put(JsonWriter& to, float v, JsonStyle s);
void put(JsonWriter& to, double v, JsonStyle s);
void put(JsonWriter& to, const std::string& v, JsonStyle s);
void put(JsonWriter& to, const JsonValue& v, JsonStyle s);
bool isNull(const Json& j);
bool isNothing(const Json& j);  // null, or an empty text
void take(bool& v, const Json& from);
void take(int64_t& v, const Json& from);
void take(uint64_t& v, const Json& from);
void take(double& v, const Json& from);
void take(std::string& v, const Json& from);
void take(JsonValue& v, const Json& from);
void each(const Json& from, const Function<void(const std::string&, const Json&)>& f);  // all that is set
[[noreturn]] void throwRange(int64_t value);

template <class T>
concept Optional = requires(T t) {
    t.has_value();
    t.emplace();
};
template <class T>
concept Owner = requires(T t) {
    typename T::element_type;
    t.get();
};
template <class T>
concept HasJson = requires(const T& c, T& t, JsonWriter& to, const Json& from) {
    c.ToJson(to);
    t.FromJson(from);
};
template <class T>
concept IsMap = requires {
    typename T::key_type;
    typename T::mapped_type;
};
template <class T>
concept IsList = requires(T t) {
    typename T::value_type;
    t.push_back(t[0]);
};
template <class T>
concept IsSet = !IsMap<T> && requires(T t, typename T::key_type k) { t.Add(k); };
template <class T>
concept Wrapper = requires(T t) { t.Untracked(); };  // a value that hears when it is set
template <class T>
concept IsVector = std::is_same_v<T, Vector2> || std::is_same_v<T, Vector3> || std::is_same_v<T, Color>;
template <class T> inline constexpr bool cannotBeSaved = false;

// A member of a JSON object; what is not set leaves no trace.
template <class F> void writeMember(JsonWriter& to, std::string_view key, F write) {
    size_t before = to.Size();
    to.Key(key);
    if (!write()) to.CutBack(before);
}

template <class T> bool write(const T& v, JsonWriter& to, JsonStyle s) {
    const JsonStyle inner =
        s == JsonStyle::Plain ? s : JsonStyle::Save;  // the others write what maps and lists hold as texts
    if constexpr (std::is_enum_v<T>) {
        put(to, static_cast<int64_t>(v), s);
    } else if constexpr (std::is_integral_v<T> && !std::is_same_v<T, bool>) {
        put(to, static_cast<std::conditional_t<std::is_signed_v<T> || sizeof(T) < 8, int64_t, uint64_t>>(v), s);
    } else if constexpr (std::is_arithmetic_v<T> || std::is_same_v<T, std::string>) {
        put(to, v, s);
    } else if constexpr (std::is_same_v<T, JsonValue>) {
        if (isNull(*v)) return false;
        put(to, v, s);
    } else if constexpr (Optional<T> || Owner<T>) {
        return v && write(*v, to, s);
    } else if constexpr (Wrapper<T>) {
        return write(v.Untracked(), to, s);
    } else if constexpr (IsVector<T>) {
        return codec<T>().write(&v, to, s);
    } else if constexpr (HasJson<T>) {
        to.Open('{');
        v.ToJson(to);
        to.Close('}');
    } else if constexpr (IsMap<T>) {
        to.Open('{');
        for (auto& [key, value] : v) {
            auto writeValue = [&, &value = value] { return write(value, to, inner); };
            if constexpr (std::is_integral_v<typename T::key_type>)
                writeMember(to, std::to_string(key), writeValue);
            else
                writeMember(to, key, writeValue);
        }
        to.Close('}');
    } else if constexpr (IsList<T> || IsSet<T>) {
        to.Open('[');
        for (const auto& e : v) write(e, to, inner);
        to.Close(']');
    } else {
        static_assert(cannotBeSaved<T>, "a member of this type cannot be SAVED or set by a template");
    }
    return true;
}

template <class T, class N> T fitting(N n) {
    if (static_cast<N>(static_cast<T>(n)) != n) throwRange(static_cast<int64_t>(n));
    return static_cast<T>(n);
}
template <class K> K keyOf(const std::string& text) {
    if constexpr (std::is_integral_v<K>)
        return fitting<K>(ParseLong(text));
    else
        return text;
}

template <class T> void read(T& v, const Json& from, JsonStyle s) {
    if constexpr (requires { v.clear(); } || requires { v.Clear(); } || Optional<T>) {
        if (isNull(from)) return void(v = T());
    } else if constexpr (Owner<T>) {
        if (isNull(from)) return;  // a record inside another stays
    } else if constexpr (std::is_arithmetic_v<T>) {
        if (s == JsonStyle::Api && isNothing(from)) return void(v = T());  // so do servers write 0
    }
    if constexpr (std::is_same_v<T, bool> || std::is_same_v<T, std::string> || std::is_same_v<T, JsonValue>) {
        take(v, from);
    } else if constexpr (std::is_enum_v<T>) {
        int64_t n;
        take(n, from);
        v = static_cast<T>(n);
    } else if constexpr (std::is_integral_v<T>) {
        std::conditional_t<std::is_signed_v<T> || sizeof(T) < 8, int64_t, uint64_t> n;
        take(n, from);
        v = fitting<T>(n);
    } else if constexpr (std::is_floating_point_v<T>) {
        double d;
        take(d, from);
        v = static_cast<T>(d);
    } else if constexpr (Wrapper<T>) {
        read(v.Untracked(), from, s);
    } else if constexpr (Optional<T>) {
        read(v.emplace(), from, s);
    } else if constexpr (Owner<T>) {
        if (!v) v = T(new typename T::element_type);
        read(*v, from, s);
    } else if constexpr (IsVector<T>) {
        codec<T>().read(&v, from, s);
    } else if constexpr (HasJson<T>) {
        v.FromJson(from);
    } else if constexpr (IsMap<T>) {
        T fresh;
        each(from, [&](const std::string& key, const Json& value) {
            read(fresh[keyOf<typename T::key_type>(key)], value, s);
        });
        v = std::move(fresh);
    } else if constexpr (IsSet<T>) {
        T fresh;
        each(from, [&](const std::string&, const Json& value) {
            typename T::key_type one{};
            read(one, value, s);
            fresh.Add(one);
        });
        v = std::move(fresh);
    } else if constexpr (IsList<T>) {
        T fresh;
        each(from, [&](const std::string&, const Json& value) {
            typename T::value_type one{};
            read(one, value, s);
            fresh.push_back(std::move(one));
        });
        v = std::move(fresh);
    } else {
        static_assert(cannotBeSaved<T>, "a member of this type cannot be SAVED or set by a template");
    }
}

template <class T> const Codec& codec() {
    static constexpr Codec c{
        [](const void* v, JsonWriter& to, JsonStyle s) { return write(*static_cast<const T*>(v), to, s); },
        [](void* v, const Json& from, JsonStyle s) { read(*static_cast<T*>(v), from, s); }};
    return c;
}

template <class E> E named(const std::string& name) {
    auto e = ParseEnum<E>(name);
    if (!e) throw Error(name + " is no " + typeName(typeText<E>()));
    return *e;
}
// An enumeration that templates set by its members' names: template <> const Codec& codec<E>() { return byName<E>(); }
template <class E> const Codec& byName() {
    static constexpr Codec c{
        [](const void* v, JsonWriter& to, JsonStyle s) { return write(NameOf(*static_cast<const E*>(v)), to, s); },
        [](void* v, const Json& from, JsonStyle s) {
            std::string name;
            read(name, from, s);
            *static_cast<E*>(v) = named<E>(name);
        }};
    return c;
}
template <class E> const Codec& byNames() {  // of FLAGS: a list of names
    static constexpr Codec c{[](const void* v, JsonWriter& to, JsonStyle s) {
                                 List<std::string> names;
                                 for (E e : AllOf<E>())
                                     if (Any(e & *static_cast<const E*>(v))) names.push_back(NameOf(e));
                                 return write(names, to, s);
                             },
                             [](void* v, const Json& from, JsonStyle s) {
                                 List<std::string> names;
                                 read(names, from, s);
                                 E all{};
                                 for (auto& name : names) all = all | named<E>(name);
                                 *static_cast<E*>(v) = all;
                             }};
    return c;
}

const Json* memberOf(const Json& from, const char* key);  // none when it is missing

// One key of a record's own form.
template <class T> void writeKey(JsonWriter& to, const char* key, const T& v, JsonStyle s = JsonStyle::Save) {
    writeMember(to, key, [&] { return codec<T>().write(&v, to, s); });
}
template <class T> bool readKey(const Json& from, const char* key, T& v, JsonStyle s = JsonStyle::Save) {
    const Json* j = memberOf(from, key);
    if (j) codec<T>().read(&v, *j, s);
    return j;
}
}  // namespace engine
