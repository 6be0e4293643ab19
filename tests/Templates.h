#pragma once
#include <string>

// A template file that only this test has, beside all the game's content.
void AddTemplate(const std::string& name, const std::string& yaml);
void AddEmptyDialogs(const List<std::string>& names);  // for classes without marks of their own
