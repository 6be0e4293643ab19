// Standard headers and the steady half of the engine, compiled once.
#pragma once
#include <algorithm>
#include <array>
#include <chrono>
#include <cmath>
#include <deque>
#include <functional>
#include <map>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/Clock.h"
#include "engine/core/Format.h"
#include "engine/core/Log.h"
#include "engine/core/Number.h"
#include "engine/core/Random.h"
#include "engine/core/Text.h"
#include "engine/data/Record.h"
#include "engine/scene/World.h"
