// Runs something in a copy of this process and of all that it has written, which ends then.
#pragma once

// Returns the answer of `play`. A copy that crashes fails the test at its end; if it must be sound, so does one that
// logs an error or meets a failed expectation.
std::string InACopyOf(const std::string& dataFolder, const Function<std::string()>& play, bool mustBeSound = false);
