// What the records inside the player's are made of.
//
//   class VPetData : public SaveRecord<VPetData, OfPlayer> {
//   public:
//       using SaveRecord::SaveRecord;
//       SAVED_AS("_petName", Tracked<std::string>, PetName){_userData};     pet->PetName = "Mimi"; saves it
//       void Feed() { ++_fed, NotifyDataChange(); }
//   private:
//       SAVED(int, _fed) = 0;
//   };
#pragma once
#include "engine/data/Record.h"

class VUserData;

// Whose it is. The records are made one after the other: a constructor cannot count on the player's other records.
class OfPlayer {
public:
    explicit OfPlayer(Ref<VUserData> userData = nullptr) : _userData(userData) {}  // none: a copy that is only read

protected:
    friend class VUserData;
    void NotifyDataChange() const;
    Ref<VUserData> _userData;
};

// For a player's record that writes numbers as numbers.
class PlainOfPlayer : public OfPlayer, public PlainForm {
public:
    using OfPlayer::OfPlayer;
};

// A saved value that anybody may set: what changes it marks the player's record changed.
template <class T> class Tracked : OfPlayer {
public:
    Tracked(Ref<VUserData> userData = nullptr, T value = {}) : OfPlayer(userData), value_(std::move(value)) {}
    Tracked(const Tracked&) = default;
    Tracked& operator=(const Tracked& o) { return *this = o.value_; }
    Tracked& operator=(T value) {
        if (value_ != value) {
            value_ = std::move(value);
            NotifyDataChange();
        }
        return *this;
    }
    Tracked& operator+=(const T& more) { return *this = value_ + more; }
    operator const T&() const { return value_; }
    const T& operator*() const { return value_; }
    const T* operator->() const { return &value_; }
    T& Untracked() { return value_; }
    const T& Untracked() const { return value_; }

private:
    T value_;
};

// A record inside the player's. Its type is known only where it is made: the player's header needs none of the others.
class AnySubRecord {
public:
    AnySubRecord() = default;
    template <class T> explicit AnySubRecord(T* record)
        : record_(record, [](void* r) { delete static_cast<T*>(r); }),
          write_([](const void* r, JsonWriter& to) { static_cast<const T*>(r)->ToJson(to); }),
          read_([](void* r, const Json& from) { static_cast<T*>(r)->FromJson(from); }) {}
    void ToJson(JsonWriter& to) const { write_(record_.get(), to); }
    void FromJson(const Json& from) { read_(record_.get(), from); }
    // T is the type that it was made with.
    template <class T> Ptr<T> As() const { return static_cast<T*>(record_.get()); }

private:
    std::unique_ptr<void, void (*)(void*)> record_{nullptr, nullptr};
    void (*write_)(const void*, JsonWriter&) = nullptr;
    void (*read_)(void*, const Json&) = nullptr;
};
template <class T> class SubRecord : public AnySubRecord {
public:
    SubRecord() = default;
    explicit SubRecord(T* record) : AnySubRecord(record) {}
    Ptr<T> get() const { return As<T>(); }
    Ptr<T> operator->() const { return get(); }
    T& operator*() const { return *get(); }
};
// Defined in VUserData.cpp, which includes the headers of all records.
template <class T> SubRecord<T> NewSubRecord(Ref<VUserData> userData);

// Members of the VUserData that everybody sees. Both macros leave the rest of its list private.
#define SUB_RECORD(key, T, name)                                                                  \
public:                                                                                           \
    ENGINE_SAVED(key, name, &::engine::codec<AnySubRecord>, SubRecord<T>){NewSubRecord<T>(this)}; \
                                                                                                  \
private:                                                                                          \
    static_assert(true)
#define TRACKED(key, T, name, ...)                                    \
public:                                                               \
    SAVED_AS(key, Tracked<T>, name){this __VA_OPT__(, ) __VA_ARGS__}; \
                                                                      \
private:                                                              \
    static_assert(true)
