/*
 * Every point counts as a hit unless a derived class looks closer.
 */
#include "engine/ui/Graphic.h"

bool Graphic::Hit(Vector2) const { return true; }
