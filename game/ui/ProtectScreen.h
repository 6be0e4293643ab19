// The home screen takes no touches and shows no notices until the last copy of every such hold is gone.
#pragma once
#include "engine/core/Callback.h"

Hold ProtectScreen();
bool IsScreenProtected();

// Only dialogs of the top layer take touches until the last copy of every such hold is gone.
Hold KeepTouchesOff(const std::string& why);
bool AreTouchesKeptOff();

bool IsScreenCovered();  // by a fade, or while the game waits for an answer

// The home screen is protected, or an answer is awaited, or a dialog is closing: nothing should open by itself now.
bool IsScreenChanging();
