// What changes in a save whenever it is written, though nothing has happened to its player.
#pragma once

constexpr const char* saveStamps[] = {"_versionMap", "_progressId", "_syncId", "_rencentLocalStableTime"};
