#pragma once
#include "engine/ui/Image.h"

// Scales an image so that a picture of another shape, such as furniture, is not stretched to fill it. The size stays,
// as the same image may show something else next.
void KeepShape(const Ref<Image>& image);
