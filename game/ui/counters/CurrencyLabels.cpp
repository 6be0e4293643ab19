/*
 * Registers the currency counters by class name, so that IsA knows them.
 */
#include "game/ui/counters/CurrencyLabels.h"

FLY_TARGET(VUserCoinLabel);
FLY_TARGET(VUserGemLabel);
FLY_TARGET(VUserTicketLabel);
FLY_TARGET(VUserPetCoinLabel);
