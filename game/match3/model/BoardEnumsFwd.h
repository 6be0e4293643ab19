// For headers that only pass the board's names on: who includes those is not compiled anew for every new piece.
#pragma once
#include "engine/core/NamedEnum.h"

namespace VMatch3 {
DECLARED_ENUM(VCellShape)
DECLARED_ENUM(VDecorationAreaTarget)
DECLARED_ENUM(VElementGroup)
DECLARED_ENUM(VElementLayer)
DECLARED_ENUM(VElementName)
DECLARED_ENUM(VLvTarget)
DECLARED_ENUM(PatternName)
}  // namespace VMatch3
