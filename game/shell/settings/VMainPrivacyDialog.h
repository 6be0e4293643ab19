// Tells what the game knows of its players. All of it stands in the template.
#pragma once
#include "game/ui/VGameDialogBase.h"

class VMainPrivacyDialog : public VGameDialogBase {};
