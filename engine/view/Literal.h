#pragma once
#include <string>

// What somebody has written, for a Text that shows it as it stands: a "<b>" in it is no tag.
std::string Literal(const std::string& written);
