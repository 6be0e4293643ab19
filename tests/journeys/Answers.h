// Whether a press is answered: by what is seen and heard, what is saved, and what the phone and the server are asked.
#pragma once
#include "tests/Touchable.h"

std::string WhatFollows(const Action& act);  // by all of these in the next seconds, as text
std::string WhatFollowsNothing();            // when nobody presses: an answered press leads to something else

// A button that looks different has another name: its row is locked, open, or done.
std::string NameOfPress(const Touchable& one);
bool IsSilentOnPurpose(const Touchable& one);

void ExpectAnswers();  // to each press on what can be touched now
