#pragma once
#include "engine/core/NamedEnum.h"

// The save has their numbers as keys.
NAMED_ENUM(VDecoratorType, HeadSculpture = 1, HeadFrame)
