#include "game/activities/streak/VGameConstantWinFailDialog.h"

#include "game/runtime/VGameRuntime.h"

TYPE_NAME(VGameConstantWinFailDialog, "Game_Constant_Win_Fail_Dialog");

void VGameConstantWinFailDialog::Init(Shared<VMatch3::VEraseRuntimeData> runtime, Callback<bool> answer) {
    VM3ContinueBaseDialog::Init(std::move(runtime), std::move(answer));
    power->text = std::to_string(-VGameRuntime::GameConfig()->EnterLife);
    costGem->text = std::to_string(entry->CostGem);
    for (int i = 0; i < stepBooster.Count(); ++i) {
        const std::string name = i < entry->ExtraBoosterCount ? entry->ExtraBooster[i] : "";
        stepBooster[i]->object->SetActive(!name.empty());
        if (!name.empty()) stepBooster[i]->Init(name, 1);
    }
}
