#pragma once
#include "engine/core/NamedEnum.h"

NAMED_ENUM(VGiftWheelState, CLOSE, OPEN)
NAMED_ENUM(VGiftWheelOpenScene, FromNowhere, FromFestivalDetail, FromDefault)
