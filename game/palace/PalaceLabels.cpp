#include "game/palace/PalaceLabels.h"

FLY_TARGET(VUserPalaceStarLabel);
FLY_TARGET(VUserPalaceTicketLabel);
