// Jobs on all cores.
#pragma once
#include "engine/core/Callback.h"
#include "engine/core/List.h"

using Jobs = List<Function<void()>>;

// What they print comes in the order of the jobs. False when one of them has failed.
bool RunSideBySide(const Jobs& jobs);
