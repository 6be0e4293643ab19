#pragma once
#include "engine/core/NamedEnum.h"

NAMED_ENUM(VGiftWheelState, CLOSE, OPEN)

// From where the gift wheel was opened. Who comes from a festival is led back there when it closes.
NAMED_ENUM(VGiftWheelOpenScene, FromNowhere, FromFestivalDetail, FromDefault)
