// What stands behind whole screens, and the game's name. Painted once: each takes a part of a second.
#pragma once
#include "engine/view/paint/Skins.h"

namespace paint {
enum class Daytime { Noon, Evening, Dawn, Night, Storm };
Skin Garden(int w, int h, Daytime = Daytime::Noon);    // hills with trees, a cottage and a castle under the sun
Skin Lakeside(int w, int h, Daytime = Daytime::Noon);  // mountains, a villa and its pier
Sheet Logo(int w, int h);                              // fat letters on an arc, each in a colour of its own
}  // namespace paint
