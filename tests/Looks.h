// What a player sees, for tests of screens.
#pragma once
#include <string>

void LoadTexts();  // the tables, as players have them

// Fails for each text or picture of the dialog that is cut off, off the screen, beyond its group or missing, for each
// id in place of a text, for texts on each other, and for each button that no finger reaches.
void ExpectUsable(const Ref<SceneObject>& dialog);
template <std::derived_from<Component> T> void ExpectUsable(const Ref<T>& dialog) { ExpectUsable(dialog->object); }
List<std::string> FlawsOf(const Ref<SceneObject>& dialog);

bool IsShown(const std::string& text);
void TapOn(const std::string& text);  // with a finger, where it is shown
void TapOn(const Ref<SceneObject>& object);
// SHOTS=folder ./test ... writes the screen to folder/name.png, for people to look at.
void Shot(const std::string& name);
