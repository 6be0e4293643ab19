#include "game/shell/VMainFace.h"

TYPE_NAME(VMainFace, "Main_Face");
