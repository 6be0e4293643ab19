// For tools that show their user what went wrong.
#pragma once
#include "engine/core/Callback.h"

namespace engine {
inline Callback<std::string, std::string> onCaught;  // the error that has just ended a call, and whose call that was
inline Callback<std::string> onLogged;  // each line of the log, on the thread that wrote it; who hears it must not log
}  // namespace engine
