/*
 * Registers the type name of a component that only holds data.
 */
#include "game/ui/text/VLocalizeLabelFontTag.h"

#include "engine/data/Codec.h"

TYPE_NAME(VLocalizeLabelFontTag, "VLocalizeLabelFontTag");
