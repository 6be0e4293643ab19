#include "game/ui/VGameMainDialog.h"

TYPE_NAME(VGameMainDialog, "VGameMainDialog");
