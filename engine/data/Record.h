// Records that read and write themselves. Marking a field is all there is to do:
//
//   class VM3LevelPlayInfo : public SaveRecord<VM3LevelPlayInfo> {     // SaveRecord<Itself[, its base record]>
//       SAVED(int, _lastPlayTimeId) = 0;
//       SAVED(Dict<int, List<int>>, _groups);
//       NOT_SAVED(int, _tries) = 0;
//   };
//
// A record has no bytes beyond its data. Its keys are written in the order of declaration, its own first, then those of
// its base. There are three dialects: saves write every scalar as a text ("57", "True"); records of the server derive
// from JsonDataBase<Itself> and write numbers as numbers, but as texts inside lists and maps; files of our own derive
// from PlainRecord<Itself> and write numbers everywhere. Reading accepts all, and leaves a field whose key is missing.
//
// An own form: declare ToJson(JsonWriter&) const and FromJson(const Json&) in the record and call the base's in them.
// A record that holds other records defines its constructor in its .cpp, which includes engine/data/Codec.h.
// The tests report a field that is neither SAVED nor NOT_SAVED.
#pragma once
#include "engine/core/Callback.h"
#include "engine/core/Dict.h"
#include "engine/core/List.h"
#include "engine/core/Macros.h"
#include "engine/data/CodecFwd.h"
#include "engine/data/JsonFwd.h"

enum class JsonStyle : char { Save, Api, Plain };

namespace engine {
struct Codec {
    bool (*write)(const void* value, JsonWriter& to, JsonStyle);  // false: not set, its key is left out
    void (*read)(void* value, const Json& from, JsonStyle);
};

// The marked fields of one record type, collected while its first object is made.
struct SavedFields {
    struct Field {
        std::string_view key;
        uint32_t offset, size;
        const Codec& (*codec)();  // none: NOT_SAVED
    };
    std::vector<Field> all;
    uint32_t seen = 0;  // members are made in the order of their addresses: what lies below is known
    bool checked = false;
    void add(const void* self, const char* key, const void* field, uint32_t size, const Codec& (*codec)());
};
template <class Self> inline SavedFields savedFields;
template <class Self> SavedFields& savedFieldsOf() {
    static_assert(requires { requires std::is_same_v<typename Self::Record_, Self>; },
                  "a class with SAVED fields derives from SaveRecord<ItsOwnName, ItsBase>");
    return savedFields<Self>;
}

// The empty member that a mark adds. One type a line, so that two of them can share an address.
template <int Line> struct SavedMark {
    SavedMark(SavedFields& f, const void* self, const char* key, const void* field, uint32_t size,
              const Codec& (*codec)()) {
        if (static_cast<const char*>(field) - static_cast<const char*>(self) >= f.seen) [[unlikely]]
            f.add(self, key, field, size, codec);
    }
};

struct RecordType {
    SavedFields& fields;
    const char* (*name)();
    size_t baseSize, size;
    JsonStyle style;
    void (*look)(void* at, const Action& between);  // makes one there for a look; none without a plain constructor
};
template <class T> constexpr auto lookOf() -> void (*)(void*, const Action&) {
    if constexpr (std::is_default_constructible_v<T>)
        return [](void* at, const Action& between) {
            T* t = new (at) T;
            between();
            t->~T();
        };
    else
        return nullptr;
}
inline bool checkRecords = false;  // the tests look for fields without a mark
void writeRecord(const RecordType& type, const void* record, JsonWriter& to);
void readRecord(const RecordType& type, void* record, const Json& from);
bool hasKey(const SavedFields& fields, std::string_view key);
std::string textOf(const Function<void(JsonWriter&)>& write);
void readText(std::string_view text, const Function<void(const Json&)>& read);
}  // namespace engine

struct NoBase {
    static constexpr JsonStyle Style = JsonStyle::Save;
};
struct ServerForm {
    static constexpr JsonStyle Style = JsonStyle::Api;
};
struct PlainForm {
    static constexpr JsonStyle Style = JsonStyle::Plain;
};

namespace engine {
template <class Base> constexpr JsonStyle styleOf() {
    if constexpr (requires { Base::Style; })
        return Base::Style;
    else
        return JsonStyle::Save;
}
}  // namespace engine

template <class Self, class Base = NoBase> class SaveRecord : public Base {
public:
    using Record_ = Self;
    using Base::Base;
    void ToJson(JsonWriter& to) const {
        engine::writeRecord(type(), static_cast<const Self*>(this), to);
        if constexpr (requires { typename Base::Record_; }) Base::ToJson(to);
    }
    void FromJson(const Json& from) {
        engine::readRecord(type(), static_cast<Self*>(this), from);
        if constexpr (requires { typename Base::Record_; }) Base::FromJson(from);
    }
    static bool HasKey(std::string_view key) { return engine::hasKey(engine::savedFields<Self>, key); }
    std::string ToJsonString() const {
        return engine::textOf([this](JsonWriter& to) { static_cast<const Self*>(this)->ToJson(to); });
    }
    void FromJsonString(std::string_view text) {  // a text that is no JSON changes nothing
        engine::readText(text, [this](const Json& from) { static_cast<Self*>(this)->FromJson(from); });
    }

private:
    static engine::RecordType type() {
        constexpr bool ownTable = std::is_polymorphic_v<Self> && !std::is_polymorphic_v<Base>;
        constexpr size_t baseSize = (std::is_empty_v<Base> ? 0 : sizeof(Base)) + (ownTable ? sizeof(void*) : 0);
        return {engine::savedFields<Self>, engine::typeText<Self>, baseSize, sizeof(Self),
                engine::styleOf<Base>(),   engine::lookOf<Self>()};
    }
};
template <class Self> class JsonDataBase : public SaveRecord<Self, ServerForm> {};
template <class Self> class PlainRecord : public SaveRecord<Self, PlainForm> {};

#define ENGINE_SAVED(key, name, codecOf, ...)                                                          \
    [[no_unique_address]] ::engine::SavedMark<__LINE__> ENGINE_CAT(one_mark_a_line_, __LINE__){        \
        ::engine::savedFieldsOf<ENGINE_SELF>(), this, key, &this->name, sizeof(__VA_ARGS__), codecOf}; \
    __VA_ARGS__ name
// The name comes last, so the type may hold commas.
#define ENGINE_SAVED2(a, name) ENGINE_SAVED(#name, name, &::engine::codec<a>, a)
#define ENGINE_SAVED3(a, b, name) ENGINE_SAVED(#name, name, (&::engine::codec<a, b>), a, b)
#define ENGINE_SAVED4(a, b, c, name) ENGINE_SAVED(#name, name, (&::engine::codec<a, b, c>), a, b, c)
#define ENGINE_SAVED5(a, b, c, d, name) ENGINE_SAVED(#name, name, (&::engine::codec<a, b, c, d>), a, b, c, d)
#define ENGINE_UNSAVED2(a, name) ENGINE_SAVED(#name, name, nullptr, a)
#define ENGINE_UNSAVED3(a, b, name) ENGINE_SAVED(#name, name, nullptr, a, b)
#define ENGINE_UNSAVED4(a, b, c, name) ENGINE_SAVED(#name, name, nullptr, a, b, c)
#define ENGINE_PICK(a, b, c, d, e, which, ...) which
#define SAVED(...) ENGINE_PICK(__VA_ARGS__, ENGINE_SAVED5, ENGINE_SAVED4, ENGINE_SAVED3, ENGINE_SAVED2, )(__VA_ARGS__)
#define NOT_SAVED(...) ENGINE_PICK(__VA_ARGS__, , ENGINE_UNSAVED4, ENGINE_UNSAVED3, ENGINE_UNSAVED2, )(__VA_ARGS__)
#define SAVED_AS(key, T, name) ENGINE_SAVED(key, name, &::engine::codec<T>, T)
