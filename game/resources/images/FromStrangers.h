// What lies at an address that somebody else has written, such as his picture: it must neither fill the phone's memory
// nor be waited for for ever.
#pragma once
#include <string>
#include <string_view>

#include "engine/core/Pointers.h"
#include "engine/view/Texture.h"

class WebRequest;

namespace FromStrangers {
Shared<WebRequest> Get(const std::string& url);
// At most as large as a face is ever shown. None when it is no picture, or one that would take long to unpack.
Shared<Texture> Picture(std::string_view file);
}  // namespace FromStrangers
