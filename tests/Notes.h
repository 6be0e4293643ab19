// Numbers that one run of the game leaves for the next: each is a process of its own.
#pragma once
#include "engine/io/Store.h"

inline void Note(const std::string& what, int64_t number) {
    Preferences.SetInt("note." + what, static_cast<int>(number));
    Preferences.Save();
}
inline int Noted(const std::string& what) { return Preferences.GetInt("note." + what); }
