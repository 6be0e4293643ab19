// The home screen takes no touches and shows no notices until the last copy of every such hold is gone.
#pragma once
#include "engine/core/Callback.h"

Hold ProtectScreen();
bool IsScreenProtected();

// Only dialogs of the top layer take touches until the last copy of every such hold is gone.
Hold KeepTouchesOff(const std::string& why);
bool AreTouchesKeptOff();

bool IsScreenCovered();  // by a fade, or while the game waits for an answer

// So it is protected, or something else that he has asked for is still to come, or a dialog to go: what opened by
// itself now would meet it.
bool IsScreenChanging();
