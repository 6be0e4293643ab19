// Keeps the player record. NOT THERE YET: no save is written, and none is read into the record.
#pragma once
#include "engine/data/Json.h"
#include "engine/io/Files.h"
#include "game/playerdata/VUserData.h"
#include "game/runtime/VLogicBase.h"

class VUserDataLogic : public VLogicBase {
public:
    static void LoadFromLocal(VUserData&) {}
    static std::string localFilePath() { return Files::DataFolder() + "/userData"; }  // the device's id follows
    static Json ParseSave(std::string_view fileText) { return ParseJson(fileText); }
};
