// The first bytes of a resource, which tell a picture's size. Apart from Resources.h, which every file sees.
#pragma once
#include <optional>
#include <string>

std::optional<std::string> ResourceStart(const std::string& name, size_t most);
