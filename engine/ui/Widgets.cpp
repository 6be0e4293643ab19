/*
 * Ties the names "Text" and "Image" to their component types.
 */
#include "engine/scene/Template.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"

TYPE_NAME(Text, "Text");
TYPE_NAME(Image, "Image");
