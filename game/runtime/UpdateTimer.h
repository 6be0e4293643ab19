// Named waits on game time, for an owner that asks for them. Nobody has one yet.
#pragma once
#include "engine/core/Clock.h"
#include "engine/core/Dict.h"
#include "engine/core/Random.h"

enum class WaitType { Delay, SyncRate, ParticleDelay, DelayToContinue, HeartBeat, ReconnectTimeOut };

class UpdateTimer {
public:
    void SetStartTime(WaitType key, double waitTime) {
        TimePause(false);  // a new wait ends the pause of all
        _ends[key] = Clock::time + waitTime;
    }
    void SetRandomStartTime(WaitType key, float randomWaitMin, float randomWaitMax) {
        SetStartTime(key, Random::Range(randomWaitMin, randomWaitMax));
    }
    bool OnUpdateTime(WaitType key) const {  // whether it is over
        auto end = _ends.Find(key);
        return end && !_isPause && *end < Clock::time;
    }
    void TimePause(bool isPause) {  // no wait gets shorter meanwhile
        if (_isPause && !isPause)
            for (auto& [key, end] : _ends) end += Clock::time - _pausedAt;
        if (!_isPause) _pausedAt = Clock::time;
        _isPause = isPause;
    }
    bool IsPause() const { return _isPause; }
    void ClearTimeValue(WaitType key) { _ends.Remove(key); }
    void Clear() { _ends.Clear(); }

private:
    Dict<WaitType, double> _ends;
    double _pausedAt = 0;
    bool _isPause = false;
};
