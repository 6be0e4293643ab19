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
    double slept = 0;  // seconds of Play that went by in `atTimes`, as on a phone that was put away
    Function<bool()> isSomethingWrong;
    Function<void(double seconds)> waits = &World::Run;  // after each touch
    Action atTimes;                                      // something that happens to a player about once a minute
    Action visits;                                       // where it goes from home now and then, as with a button
    std::map<std::string, int> touches;                  // how often it has touched each button of each dialog
    std::set<std::string> seeks;                         // handlers or nodes of buttons that it likes to press
    std::set<std::string> avoids;                        // handlers or nodes of buttons that it leaves alone
    std::set<std::string> ends;                          // dialogs after which there is nothing left to do for today
    std::string cardNumber = "110000199001010005";       // of an identity card; this one's owner is of age
    std::string Diary() const;                           // what it did last; when stuck, until something last changed

    // How often each template was made in this run, those of pages and notices among them.
    static const std::map<std::string, int>& MadeTemplates();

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
