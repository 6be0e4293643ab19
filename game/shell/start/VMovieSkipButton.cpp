#include "game/shell/start/VMovieSkipButton.h"

#include "game/runtime/VGameRuntime.h"

TYPE_NAME(VMovieSkipButton, "VMovieSkipButton");

void VMovieSkipButton::OnSkip() { VGameRuntime::Instance()->StopMovie(); }
