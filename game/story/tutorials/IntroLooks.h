// How a step of a tutorial may look.
#pragma once
#include "engine/core/NamedEnum.h"

NAMED_ENUM(VGuideTheme, WHITE_AVATAR, WHITE, WHITE_SMALL, NONE)
NAMED_ENUM(VHandAnim, Point, MoveUpDown, MoveLeft, MoveRight, MoveUp, MoveDown, DoubleTap)
NAMED_ENUM(VGuideSide, LEFT, RIGHT)

template <> const engine::Codec& engine::codec<VGuideTheme>();
template <> const engine::Codec& engine::codec<VHandAnim>();
template <> const engine::Codec& engine::codec<VGuideSide>();
