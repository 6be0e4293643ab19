// Keeps the player's record. NOT THERE YET: all but its files.
#pragma once
#include "game/playerdata/VUserData.h"
#include "game/runtime/VLogicBase.h"

class VUserDataLogic : public VLogicBase {
public:
    // The save of this device, LocalSave.cpp. What cannot be read is kept beside it under another name.
    static bool SaveToLocal();  // whether it was written
    static void LoadFromLocal(VUserData& user);
    static bool SaveForDebug();
    static void LoadForDebug();
    static std::string localFilePath();                // the device's id follows
    static Json ParseSave(std::string_view fileText);  // raises an error when it holds no whole save

    static void PostUserDataLoaded(VUserData&) {}  // repairs what no longer fits the game
};
