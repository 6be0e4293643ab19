// All names that classes are registered by: see TYPE_NAME in Template.h.
#pragma once
#include "engine/core/List.h"

namespace engine {
List<std::string> typeNames();
}
