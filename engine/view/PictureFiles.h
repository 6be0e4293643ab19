// Pictures that are files of the content. Apart from Pictures.h, which half the game sees.
#pragma once
#include <string>
#include <vector>

#include "engine/view/Painted.h"

namespace engine {
// As Pictures::AddFile, also for JPEG and WebP, but nothing of the file stays in memory: when it is decoded anew, it is
// read anew. Another one that a bundle brings takes its place.
bool addPictureOfContent(const std::string& name, const std::string& file, const Borders& borders);

void forgetPicturesOf(const std::vector<std::string>& files);  // frees those that nobody sees now
}  // namespace engine
