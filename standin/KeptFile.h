// What the stand-ins for server and phone keep over restarts.
#pragma once
#include <optional>
#include <string>

namespace standin {
// None when there is no such file. One that is there and cannot be read raises an error: taken for missing, it would be
// written anew, and the player's account or save with it.
std::optional<std::string> ReadKeptFile(const std::string& path);
}  // namespace standin
