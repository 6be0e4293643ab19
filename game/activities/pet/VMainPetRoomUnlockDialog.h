// Tells how the pet's room opens. NOT THERE YET: its contents.
#pragma once
#include "game/ui/VGameDialogBase.h"

class VMainPetRoomUnlockDialog : public VGameDialogBase {};
