// What a player sees, for tests of screens.
#pragma once
#include <string>

void ExpectTidy();  // all texts and buttons are inside the screen, and none lies on another
bool IsShown(const std::string& text);
void Shot(const std::string& name);  // SHOTS=folder ./test ... writes the screen to folder/name.png, for people to look at
