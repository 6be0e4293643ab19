// The map of the weekly challenge. NOT THERE YET.
#pragma once
#include "game/ui/VGameDialogBase.h"

class VMainWeeklyChallengeDialog : public VGameDialogBase {};
