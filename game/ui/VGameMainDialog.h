// For templates that need nothing but what every dialog does. There is none yet.
#pragma once
#include "game/ui/VGameDialogBase.h"

class VGameMainDialog : public VGameDialogBase {};
