/*
 * Only names the type; the logic is in the VTabsCustom template.
 */
#include "game/ui/widgets/VTabsDefault.h"

TYPE_NAME(VTabsDefault, "VTabsDefault");
