// Parts of what resources can do that few need. Apart from Resources.h, which every file sees.
#pragma once
#include <functional>
#include <optional>
#include <string>

std::optional<std::string> ResourceStart(const std::string& name, size_t most);  // the first bytes: a picture's size

// For who needs a file again and again, but seldom: it reads it each time, also when the bundle has gone by then.
// Empty: there is none, or it cannot be read.
std::function<std::string()> ResourceReader(const std::string& name);
