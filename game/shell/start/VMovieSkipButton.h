// Ends the opening movie.
#pragma once
#include "game/runtime/VComponentBase.h"

class VMovieSkipButton : public VComponentBase {
    CLICK(OnSkip);
};
