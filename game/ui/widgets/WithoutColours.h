// For what was taken, is over, or is still locked.
#pragma once
#include "engine/ui/Image.h"

inline void ShowWithoutColours(const Ref<Image>& picture, bool isGrey = true) {
    picture->OwnMaterial().Set("_grayScale", isGrey ? 1.f : 0.f);
}
