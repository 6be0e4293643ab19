// What plays the notes.
#pragma once
#include <string>

#include "tools/sounds/Sound.h"

struct Note {
    double start = 0, seconds = 0;
    double from = 60, to = 60;  // half tones, C4 is 60; it glides
    float loud = 1;
    float touch = 1;  // how firmly it is struck: what is firm is also brighter
    float side = 0;
    uint32_t seed = 1;
};

struct Partial {
    float pitch, loud, lasts;  // against the first
};

struct Instrument {
    float loud = .4f;
    float attack = .002f;             // seconds
    float fades = 0;                  // seconds until little is left of a C4; 0: as long as it is held
    float rings = 10;                 // seconds that it sounds on after the end of its note
    float breath = 0;                 // noise around the pitch
    float vibrato = 0;                // half tones
    float strike = 0;                 // the knock of a mallet, or how bright a string is plucked
    double lowest = 48;               // where its chords lie
    std::vector<Partial> partials{};  // none and no breath: a string

    static const Instrument& Named(const std::string& name);
    void Play(Sound& out, const Note& note) const;

private:
    void PlayString(Sound& out, const Note& note) const;
    float SecondsToFade(const Note& note) const;  // 0 when it doesn't
    float SecondsOf(const Note& note) const;
};
