#pragma once
#include "engine/ui/Image.h"

// Furniture is not as wide as it is high: it fits into the room that the image has. By its scale, as the same image may
// show something else next.
void KeepShape(const Ref<Image>& image);
