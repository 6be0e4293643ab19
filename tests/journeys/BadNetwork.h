// A phone's network on a bad day: requests come late or twice, answers late or never, and at times there is none at
// all.
#pragma once
#include <random>

#include "standin/server/Transport.h"

class BadNetwork {
public:
    BadNetwork(standin::Transport& transport, unsigned seed);
    void ChangeAtTimes();  // to be called about once a second

private:
    struct Fate {
        double until;  // when the request arrives; once it is sent, when its answer does
        bool isSent, isRepeated, isAnswerLost;
    };
    Fate& FateOf(const WebRequest& request);
    bool IsOnItsWay(const WebRequest& request);
    double NextArrival() { return Clock::realTime + (Chance() < 0.2 ? 12 * Chance() : 0); }
    double Chance() { return std::uniform_real_distribution<>(0, 1)(_generator); }

    standin::Transport& _transport;
    std::mt19937 _generator;
    std::map<const WebRequest*, Fate> _fates;  // of the requests under way
};
