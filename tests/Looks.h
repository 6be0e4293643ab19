// What a player sees, for tests of screens.
#pragma once
#include <string>

void ExpectTidy();  // all texts and buttons are inside the screen, and none lies on another
bool IsShown(const std::string& text);
