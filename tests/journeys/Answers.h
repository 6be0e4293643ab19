// Whether a press is answered: by what is seen and heard, what is saved, and what the phone and the server are asked.
#pragma once
#include "tests/Touchable.h"

std::string WhatFollows(const Action& act);  // in the seconds after it; the same when nobody has done anything
std::string PressOn(const Touchable& one);   // its name; the same button may stand for different things
bool IsSilentOnPurpose(const Touchable& one);

void ExpectAnswers();  // to each press on what can be touched now
