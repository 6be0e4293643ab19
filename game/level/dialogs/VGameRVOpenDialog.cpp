#include "game/level/dialogs/VGameRVOpenDialog.h"

#include "game/level/dialogs/DialogParts.h"

TYPE_NAME(VGameRVOpenDialog, "Game_Rv_Open_Dialog");

void VGameRVOpenDialog::DisplayBooster(const VMatch3::ReplaceBooster& booster, Callback<> callback) {
    PlaySound("ui_random_booster");
    auto row = VTableManager::GetBoosterByID(booster.boosterName);  // those that only videos bring have none
    finalIcon->sprite = row ? row->Resource : LevelDialogs::BoosterIcon(booster.boosterName);
    PlayAnimation("Game_Rv_Open_appear", std::move(callback));
}
