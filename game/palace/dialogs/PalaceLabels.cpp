#include "game/palace/dialogs/PalaceLabels.h"

FLY_TARGET(VUserPalaceStarLabel);
FLY_TARGET(VUserPalaceTicketLabel);
