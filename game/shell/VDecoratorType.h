#pragma once
#include "engine/core/NamedEnum.h"

NAMED_ENUM(VDecoratorType, HeadSculpture = 1, HeadFrame)
