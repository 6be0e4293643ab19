// For templates that need nothing but what every dialog does.
#pragma once
#include "game/ui/VGameDialogBase.h"

class VGameMainDialog : public VGameDialogBase {};
