#pragma once
#include <string>

// From now on each dialog that comes to rest in front is written as folder/dialog/test.png, as a player would see it;
// what keeps him from using it (ExpectUsable) goes into the .txt beside it. See tools/gallery.
void OpenGallery(const std::string& folder);
void ShowInGallery(const std::string& name);  // the dialog in front as it is now, when there is a gallery
