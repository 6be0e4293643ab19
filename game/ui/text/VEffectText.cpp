/*
 * Names the text type whose IgnoreRichTextAlpha decides what IgnoresTagAlpha answers.
 */
#include "game/ui/text/VEffectText.h"

TYPE_NAME(VEffectText, "VEffectText");
