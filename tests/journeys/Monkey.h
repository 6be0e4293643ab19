// Touches whatever it finds, for as long as it is told to, and rather what it knows least. The same seed does the same.
#pragma once
#include <random>

#include "engine/core/Callback.h"
#include "tests/Touchable.h"

class Monkey {
public:
    explicit Monkey(unsigned seed) : _generator(seed) {}

    // Ends early when something is wrong, and answers with the dead end that it got into: for a minute nothing that it
    // touches changes anything that matters, or who wants to play on does not find a level.
    std::string Play(double seconds);
    double slept = 0;  // seconds of them that passed while something happened, as on a phone that was put away
    Function<bool()> isSomethingWrong;
    Function<void(double seconds)> waits = &World::Run;  // after each touch
    Action atTimes;                                      // something that happens to a player about once a minute
    std::map<std::string, int> touches;                  // of each button in each dialog
    std::set<std::string> seeks;                         // buttons and their nodes that it rather presses than others
    Action visits;                                       // where it goes from home now and then, as with a button
    std::set<std::string> avoids;                        // and those that it leaves alone
    std::set<std::string> ends;                          // dialogs after which there is nothing left to do for today
    std::string cardNumber = "110000199001010005";       // somebody of age
    std::string Diary() const;                           // what it did last; when stuck, until something last changed
    static const std::map<std::string, int>& MadeTemplates();  // how often each, in this run: also pages and notices

    double Chance() { return std::uniform_real_distribution<>(0, 1)(_generator); }

private:
    void TouchSomething();
    bool TapWhatItSeeks();
    bool TapWhatItKnowsLeast();
    void Try(const Touchable& one);
    void WriteInto(const std::string& field);
    void Note(const std::string& what);
    void MoveSomePiece();
    Vector2 Anywhere();
    static std::string WhatMatters();
    bool FindsALevel();

    std::mt19937 _generator;
    List<std::string> _diary;
    int _notesUntilChange = 0;
    bool _isStuck = false;
};
