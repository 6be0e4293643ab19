// From some moment on another record is played: after a log-out, a sign-in, or when another phone's save counts. What
// the last player has left on the phone or in memory is nobody else's:
//
//   Preferences     each player finds his own again, but for the phone's: a list in AnotherPlayer.cpp
//   members         of classes and of logics begin anew when their type says so, as they do with a new run:
//                       static inline PerPlayer<int> _lastScore = 0;
//
// Whoever has more to do hears AnotherPlayer. The record and the preferences are the new one's by then, and
// UserDataLoaded follows. What comes late asks SamePlayer.
#pragma once
#include <vector>

#include "engine/core/Callback.h"

namespace GameEvents {
EVENT(AnotherPlayer){};
}

// Calls its function whenever another record is played. A copy calls nothing.
class EndsWithPlayer {
public:
    explicit EndsWithPlayer(Function<void()> beginAnew);
    EndsWithPlayer(const EndsWithPlayer&) {}
    EndsWithPlayer& operator=(const EndsWithPlayer&) { return *this; }
    ~EndsWithPlayer();

    static void BeginAnew();

private:
    Function<void()> _beginAnew;
};

template <class T> class PlainMember {
public:
    PlainMember(T value) : _value(value) {}
    operator T&() { return _value; }
    operator const T&() const { return _value; }

private:
    T _value;
};

// Used like a T. Where a template has to guess the type of a number, name it: Format("{0}", int(_lastScore)).
template <class T> class PerPlayer : public std::conditional_t<std::is_class_v<T>, T, PlainMember<T>> {
    using Value = std::conditional_t<std::is_class_v<T>, T, PlainMember<T>>;

public:
    PerPlayer(T first = {}) : Value(first), _ends([this, first] { *this = first; }) {}
    template <class U = T> PerPlayer& operator=(U&& value) {
        Value::operator=(std::forward<U>(value));
        return *this;
    }

private:
    EndsWithPlayer _ends;
};

// Whose the preferences are. An empty id is that of somebody who has never been online.
struct OwnPreferences {
    static void GiveTo(const std::string& id);    // puts those of the last player aside
    static void StayWith(const std::string& id);  // their owner has got an account; what lay aside for it joins them
};
