// Presses everything that can be reached from where he is: each press in a copy of the game of its own, and on from
// what it has led to. One that changes nothing is a fault. So the seconds after it are compared with those in a copy in
// which nobody pressed: what is seen and heard, what is saved, and what the phone and the server are asked.
#pragma once
#include "tests/Touchable.h"
#include "tests/journeys/Situations.h"

class Explorer : public SituatedGame {
protected:
    void Explore(int presses);                                     // ways of at most so many presses
    void KnowFrom(const List<std::string>& findingsOfOthers);      // what others have pressed is tried last
    std::time_t endsAt = std::numeric_limits<std::time_t>::max();  // by the clock on the wall
    Action goesFromHome;                                           // somewhere that has no button

    List<std::string> Silent() const { return Found(silent); }    // the way to each press that was not answered
    List<std::string> Faults() const { return Found(fault); }     // errors, each with the way to it
    List<std::string> Pressed() const { return Found(pressed); }  // buttons, and whatever else he has tried
    List<std::string> Made() const { return Found(made); }        // templates that were shown
    List<std::string> Findings() const { return Found(""); }      // of all kinds, each line with its kind before it

private:
    static constexpr const char *silent = "silent: ", *fault = "fault: ", *pressed = "pressed: ", *made = "made: ";
    List<std::string> Found(const std::string& kind) const;
    void Settle() const;
    struct Act {
        std::string name;
        Action play;
        bool maySayNothing = false;
    };
    List<Act> WhatElseHeDoes() const;
    void Try(const Act& act, int presses, const std::string& whenNobodyDoes);
    std::string NewsSince(int count) const;

    Set<std::string> _known;
    Set<std::string> _findings;  // copies add theirs, as lines of text
    List<std::string> _way;
};
