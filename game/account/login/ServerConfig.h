// The "config_vals" of the login's reply. What is absent or unreadable leaves its setting alone.
#pragma once
#include "engine/data/JsonFwd.h"

void ApplyServerConfig(const Json& config);
