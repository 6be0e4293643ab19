// Pictures that are files of the content. Apart from Pictures.h, which half the game sees.
#pragma once
#include <string>

#include "engine/view/Painted.h"

namespace engine {
// As Pictures::AddFile, but nothing of the file stays in memory: when it is decoded anew, it is read anew.
bool addPictureOfContent(const std::string& name, const std::string& file, const Borders& borders);
}  // namespace engine
