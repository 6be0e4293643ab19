// How the types of SAVED and PROP members are written. For the .cpp of a record that holds other records.
#pragma once
#include "engine/core/NamedEnum.h"
#include "engine/core/Number.h"
#include "engine/data/JsonWriter.h"
#include "engine/data/Record.h"

namespace engine {
// The few steps on JSON that the templates below need, without nlohmann's header (2 s a file).
void put(JsonWriter& to, bool value, JsonStyle style);
void put(JsonWriter& to, int64_t value, JsonStyle style);
void put(JsonWriter& to, uint64_t value, JsonStyle style);
void put(JsonWriter& to, float value, JsonStyle style);
void put(JsonWriter& to, double value, JsonStyle style);
void put(JsonWriter& to, const std::string& value, JsonStyle style);
void put(JsonWriter& to, const JsonValue& value, JsonStyle style);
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
concept IsNumbered = requires(const T& t) { T(t.Number()); };  // a type of its own for what is saved as a number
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

template <class T> bool write(const T& value, JsonWriter& to, JsonStyle style) {
    // Only the plain style keeps numbers in maps and lists; the other styles write them as texts.
    const JsonStyle inner = style == JsonStyle::Plain ? style : JsonStyle::Save;
    if constexpr (std::is_enum_v<T>) {
        put(to, static_cast<int64_t>(value), style);
    } else if constexpr (std::is_integral_v<T> && !std::is_same_v<T, bool>) {
        put(to, static_cast<std::conditional_t<std::is_signed_v<T> || sizeof(T) < 8, int64_t, uint64_t>>(value), style);
    } else if constexpr (std::is_arithmetic_v<T> || std::is_same_v<T, std::string>) {
        put(to, value, style);
    } else if constexpr (std::is_same_v<T, JsonValue>) {
        if (isNull(*value)) return false;
        put(to, value, style);
    } else if constexpr (Optional<T> || Owner<T>) {
        return value && write(*value, to, style);
    } else if constexpr (Wrapper<T>) {
        return write(value.Untracked(), to, style);
    } else if constexpr (IsVector<T>) {
        return codec<T>().write(&value, to, style);
    } else if constexpr (IsNumbered<T>) {
        put(to, value.Number(), style);
    } else if constexpr (HasJson<T>) {
        to.Open('{');
        value.ToJson(to);
        to.Close('}');
    } else if constexpr (IsMap<T>) {
        to.Open('{');
        for (auto& [key, one] : value) {
            auto writeValue = [&, &one = one] { return write(one, to, inner); };
            if constexpr (std::is_integral_v<typename T::key_type>)
                writeMember(to, std::to_string(key), writeValue);
            else
                writeMember(to, key, writeValue);
        }
        to.Close('}');
    } else if constexpr (IsList<T> || IsSet<T>) {
        to.Open('[');
        for (const auto& one : value) write(one, to, inner);
        to.Close(']');
    } else {
        static_assert(cannotBeSaved<T>, "a member of this type cannot be SAVED or set by a template");
    }
    return true;
}

template <class T, class N> T fitting(N number) {
    if (static_cast<N>(static_cast<T>(number)) != number) throwRange(static_cast<int64_t>(number));
    return static_cast<T>(number);
}
template <class K> K keyOf(const std::string& text) {
    if constexpr (std::is_integral_v<K>)
        return fitting<K>(ParseLong(text));
    else
        return text;
}

template <class T> void read(T& value, const Json& from, JsonStyle style) {
    if constexpr (requires { value.clear(); } || requires { value.Clear(); } || Optional<T>) {
        if (isNull(from)) return void(value = T());
    } else if constexpr (Owner<T>) {
        if (isNull(from)) return;  // a record inside another stays
    } else if constexpr (std::is_arithmetic_v<T>) {
        if (style == JsonStyle::Api && isNothing(from)) return void(value = T());  // servers write an empty text for 0
    }
    if constexpr (std::is_same_v<T, bool> || std::is_same_v<T, std::string> || std::is_same_v<T, JsonValue>) {
        take(value, from);
    } else if constexpr (std::is_enum_v<T>) {
        int64_t number;
        take(number, from);
        value = static_cast<T>(number);
    } else if constexpr (std::is_integral_v<T>) {
        std::conditional_t<std::is_signed_v<T> || sizeof(T) < 8, int64_t, uint64_t> number;
        take(number, from);
        value = fitting<T>(number);
    } else if constexpr (std::is_floating_point_v<T>) {
        double number;
        take(number, from);
        value = static_cast<T>(number);
    } else if constexpr (Wrapper<T>) {
        read(value.Untracked(), from, style);
    } else if constexpr (Optional<T>) {
        read(value.emplace(), from, style);
    } else if constexpr (Owner<T>) {
        if (!value) value = T(new typename T::element_type);
        read(*value, from, style);
    } else if constexpr (IsVector<T>) {
        codec<T>().read(&value, from, style);
    } else if constexpr (IsNumbered<T>) {
        int64_t number;
        read(number, from, style);
        value = T(number);
    } else if constexpr (HasJson<T>) {
        value.FromJson(from);
    } else if constexpr (IsMap<T>) {
        T fresh;
        each(from, [&](const std::string& key, const Json& member) {
            read(fresh[keyOf<typename T::key_type>(key)], member, style);
        });
        value = std::move(fresh);
    } else if constexpr (IsSet<T>) {
        T fresh;
        each(from, [&](const std::string&, const Json& member) {
            typename T::key_type one{};
            read(one, member, style);
            fresh.Add(one);
        });
        value = std::move(fresh);
    } else if constexpr (IsList<T>) {
        T fresh;
        each(from, [&](const std::string&, const Json& member) {
            typename T::value_type one{};
            read(one, member, style);
            fresh.push_back(std::move(one));
        });
        value = std::move(fresh);
    } else {
        static_assert(cannotBeSaved<T>, "a member of this type cannot be SAVED or set by a template");
    }
}

template <class T> const Codec& codec() {
    constexpr auto writeIt = [](const void* value, JsonWriter& to, JsonStyle style) {
        return write(*static_cast<const T*>(value), to, style);
    };
    constexpr auto readIt = [](void* value, const Json& from, JsonStyle style) {
        read(*static_cast<T*>(value), from, style);
    };
    static constexpr Codec codec{writeIt, readIt};
    return codec;
}

template <class E> E named(const std::string& name) {
    auto member = ParseEnum<E>(name);
    if (!member) throw Error(name + " is no " + typeName(typeText<E>()));
    return *member;
}
// An enumeration that templates set by its members' names: template <> const Codec& codec<E>() { return byName<E>(); }
template <class E> const Codec& byName() {
    constexpr auto writeName = [](const void* value, JsonWriter& to, JsonStyle style) {
        return write(NameOf(*static_cast<const E*>(value)), to, style);
    };
    constexpr auto readName = [](void* value, const Json& from, JsonStyle style) {
        std::string name;
        read(name, from, style);
        *static_cast<E*>(value) = named<E>(name);
    };
    static constexpr Codec codec{writeName, readName};
    return codec;
}
// An enumeration of FLAGS that templates set by a list of its members' names.
template <class E> const Codec& byNames() {
    constexpr auto writeNames = [](const void* value, JsonWriter& to, JsonStyle style) {
        List<std::string> names;
        for (E flag : AllOf<E>())
            if (Any(flag & *static_cast<const E*>(value))) names.push_back(NameOf(flag));
        return write(names, to, style);
    };
    constexpr auto readNames = [](void* value, const Json& from, JsonStyle style) {
        List<std::string> names;
        read(names, from, style);
        E all{};
        for (auto& name : names) all = all | named<E>(name);
        *static_cast<E*>(value) = all;
    };
    static constexpr Codec codec{writeNames, readNames};
    return codec;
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
