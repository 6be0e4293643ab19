#pragma once
#include <string>

// A template file that only this test has, beside all the game's content.
void AddTemplate(const std::string& name, const std::string& json);
