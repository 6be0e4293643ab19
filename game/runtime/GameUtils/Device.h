// What the device has and can do. Files that ship with the app are ordinary files here.
#pragma once
#include "game/ads/AdTypes.h"

namespace GameUtils {
bool IsFileExistInStreamingAssetsPath(const std::string& filePath);
std::string ReadFileFromStreamingAssetsPath(const std::string& filePath);  // empty when there is none

bool IsLowMemeryDevice();
std::optional<int> MajorSystemVersion();  // 14 of "14.5.1"; none when it tells none
bool CheckIOSVersionForIDFA();            // whether the system asks the player before advertising may track him
bool CheckRvAvailable(VRvType type, bool ignoreNet = false);  // whether a rewarded video can be shown

void DoActionInFirstTime(const std::string& key, const Action& callback = {});  // once for each player on this phone
std::string StackTrace();                                                       // innermost first
}  // namespace GameUtils
