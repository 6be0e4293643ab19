// How the calendars show what was taken, and days that are over.
#pragma once
#include "engine/ui/Image.h"

inline void ShowWithoutColours(const Ref<Image>& picture, bool isGrey = true) {
    picture->OwnMaterial().Set("_grayScale", isGrey ? 1.f : 0.f);
}
