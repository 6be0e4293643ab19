#include "game/level/dialogs/VGameGoldLevelAddTimeDialog.h"

TYPE_NAME(VGameGoldLevelAddTimeDialog, "Game_Gold_Level_Add_Time_Dialog");

void VGameGoldLevelAddTimeDialog::Init(Shared<VMatch3::VEraseRuntimeData> runtime, Callback<bool> answer) {
    VM3ContinueBaseDialog::Init(std::move(runtime), std::move(answer));
    costGem->text = std::to_string(entry->CostGem);
    watchVideo->SetActive(!runtimeData->goal.IsCoinGoal);  // no video prolongs a coin level
    booster->SetActive(false);
    int extras = 0;
    for (const std::string& name : entry->ExtraBooster) {
        if (name.empty()) continue;
        Ref<SceneObject> slot = Clone(booster, booster->Parent());
        slot->SetActive(true);
        slot->FindBelow<Image>("Icon")->sprite = LevelDialogs::BoosterIcon(name);
        ++extras;
    }
    plus->SetActive(extras > 0);
    const float size = extras < 2 ? 1 : 0.8f;
    boosterRoot->scale = {size, size, 1};
    const int multiply = runtimeData->glodMultiply;
    goldX1->SetActive(multiply == 1);
    goldX2->SetActive(multiply == 2);
    goldX3->SetActive(multiply != 1 && multiply != 2);
}
