// From some moment on another record is played: after a log-out, a sign-in, or when another phone's save counts. What
// the last player has left on the phone or in memory is nobody else's:
//
//   Preferences     each player finds his own again, but for the phone's: a list in AnotherPlayer.cpp
//   members         of classes and of logics begin anew when they are named once:
//                       static inline int _lastScore = 0;
//                       static inline const EndsWithPlayer _ends{_lastScore};
//
// Whoever has more to do hears AnotherPlayer. The record and the preferences are the new one's by then, and
// UserDataLoaded follows. What comes late asks SamePlayer.
#pragma once
#include <vector>

#include "engine/core/Callback.h"

namespace GameEvents {
EVENT(AnotherPlayer){};
}

class EndsWithPlayer {
public:
    template <class... T> explicit EndsWithPlayer(T&... members) {
        _beginAnew = [&members..., ... first = members] { ((members = first), ...); };
        all().push_back(this);
    }
    EndsWithPlayer(const EndsWithPlayer&) = delete;
    ~EndsWithPlayer() { std::erase(all(), this); }

    static void BeginAnew();

private:
    static std::vector<const EndsWithPlayer*>& all();
    Function<void()> _beginAnew;
};

// Whose the preferences are. An empty id is that of somebody who has never been online.
struct OwnPreferences {
    static void GiveTo(const std::string& id);    // the last one's are put aside; does nothing when they are his
    static void StayWith(const std::string& id);  // their owner has got this id
};
