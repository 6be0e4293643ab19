#include "game/activities/weekly/VMapNode.h"

TYPE_NAME(VMapNode, "VMapNode");
