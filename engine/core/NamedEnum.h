// Enumerations that know the names of their members.
//
//   NAMED_ENUM(VItemType, NULL_ = 0, COIN, GEM = 5)         in a namespace
//   MEMBER_ENUM(State, CLOSED, OPEN)                        inside a class
//   NameOf(VItemType::COIN) == "COIN"; ParseEnum<VItemType>("coin", AnyCase) == VItemType::COIN
//
// NULL is a macro of C: the identifier is NULL_, its name "NULL".
//
// A much-included header only says DECLARED_ENUM(VPopEvent), and its members stand in a header of their own: a new one
// compiles only those who include that.
#pragma once
#include <optional>
#include <string>
#include <string_view>
#include <type_traits>
#include <vector>

#include "engine/core/Error.h"

namespace engine {
class EnumNames {
public:
    explicit EnumNames(const char* members);  // "A, B = 5, C", as written in the declaration
    const std::string* name(int64_t value) const;
    bool parse(std::string_view text, bool anyCase, int64_t& out) const;  // a number counts as the value itself
    struct Member {
        std::string name;
        int64_t value;
    };
    const std::vector<Member>& members() const { return members_; }

private:
    std::vector<Member> members_;
};
template <class E>
concept Named = requires(E e) { enumNames(e); };
}  // namespace engine

#define NAMED_ENUM(Name, ...) ENGINE_ENUM(inline, Name, __VA_ARGS__)
#define DECLARED_ENUM(Name) \
    enum class Name : int;  \
    inline const ::engine::EnumNames& enumNames(Name);
#define MEMBER_ENUM(Name, ...) ENGINE_ENUM(friend, Name, __VA_ARGS__)
#define ENGINE_ENUM(where, Name, ...)                         \
    enum class Name : int { __VA_ARGS__ };                    \
    where const ::engine::EnumNames& enumNames(Name) {        \
        static const ::engine::EnumNames names(#__VA_ARGS__); \
        return names;                                         \
    }

// An enumeration of bits.
#define FLAGS(Name)                                                                                                \
    inline Name operator|(Name a, Name b) { return static_cast<Name>(static_cast<int>(a) | static_cast<int>(b)); } \
    inline Name operator&(Name a, Name b) { return static_cast<Name>(static_cast<int>(a) & static_cast<int>(b)); } \
    inline Name operator~(Name a) { return static_cast<Name>(~static_cast<int>(a)); }                              \
    inline bool Any(Name a) { return static_cast<int>(a) != 0; }

constexpr bool AnyCase = true;

template <class E>
    requires std::is_enum_v<E>
std::string NameOf(E e) {
    if constexpr (engine::Named<E>)
        if (auto* name = enumNames(e).name(static_cast<int64_t>(e))) return *name;
    return std::to_string(static_cast<int64_t>(e));
}
template <class E> std::optional<E> ParseEnum(std::string_view text, bool anyCase = false) {
    int64_t value;
    if (!enumNames(E{}).parse(text, anyCase, value)) return std::nullopt;
    return static_cast<E>(value);
}
template <class E> std::vector<E> AllOf() {
    std::vector<E> all;
    for (auto& m : enumNames(E{}).members()) all.push_back(static_cast<E>(m.value));
    return all;
}
