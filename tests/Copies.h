// Runs something in a copy of this process and of all that it has written, which ends then.
#pragma once

// What it answers comes back. Where it must be sound, what it expects and logs counts at the end.
std::string InACopyOf(const std::string& dataFolder, const Function<std::string()>& play, bool mustBeSound = false);
