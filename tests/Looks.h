// What a player sees, for tests of screens.
#pragma once
#include <string>

void LoadTexts();   // the tables, as players have them
void ExpectTidy();  // all texts and buttons are inside the screen, and none lies on another
bool IsShown(const std::string& text);
void TapOn(const std::string& text);  // with a finger, where it is shown
void TapOn(const Ref<SceneObject>& object);
void Shot(
    const std::string& name);  // SHOTS=folder ./test ... writes the screen to folder/name.png, for people to look at
