// The "config_vals" of the login's reply. What is absent or unreadable leaves its setting alone; only an
// unreadable "certification_underage_new" ends the limits of minors.
#pragma once
#include "engine/data/JsonFwd.h"

void ApplyServerConfig(const Json& config);
