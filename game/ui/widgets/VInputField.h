// The input field of the game's dialogs. The engine's counts whole letters and shows any text, so it adds nothing.
#pragma once
#include "engine/ui/InputField.h"

class VInputField : public InputField {};
