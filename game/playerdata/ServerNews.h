#pragma once

// Whether the cloud's copy holds play that this device has neither sent nor seen there: CloudSave.cpp.
bool HasServerNews();
