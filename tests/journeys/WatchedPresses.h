// A press that changes nothing is a fault. The seconds after it are compared with those in a copy of the game in which
// nobody pressed: what is seen and heard, what is saved, and what the phone and the server are asked.
#pragma once
#include "tests/RealGame.h"
#include "tests/Touchable.h"

class WatchedPresses : public RealGame {
protected:
    // Once for each button of each dialog. It is not pressed for good: both are tried in copies. The test fails at its
    // end, so that one run finds them all.
    void ExpectAnAnswer(const Touchable& one);

    std::string WhatFollows(const Ref<SceneObject>& pressed, const Action& press) const;

private:
    Set<std::string> _known;
};
