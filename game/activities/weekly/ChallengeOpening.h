// How long it still takes until the next weekly challenge, in its largest unit.
#pragma once

struct ChallengeOpening {
    static ChallengeOpening Now();
    int number = 0;
    std::string unit;  // a text that takes the number; with _CHA behind it the bare unit
};
