#include "game/level/dialogs/VM3BoosterRecommendDialog.h"

#include "game/level/dialogs/VM3BuyBoosterDialog.h"
#include "game/playerdata/VM3UserData.h"
#include "game/playerdata/VUserData.h"

TYPE_NAME(VM3BoosterRecommendDialog, "Game_Booster_Recommend_Dialog");

void VM3BoosterRecommendDialog::Init(const std::string& id, Callback<std::string> answer) {
    boosterId = id;
    callBack = std::move(answer);
    if (auto row = VTableManager::GetBoosterByID(id)) icon->sprite = row->Resource;
}

void VM3BoosterRecommendDialog::OnClick() {
    useBooster = VUserData::Current()->m3UserData->GetBoosterCount(boosterId) > 0;
    if (useBooster) return OnClose();
    auto bought = [answer = std::exchange(callBack, nullptr), id = boosterId](bool success, int) {
        answer(success ? id : "");
    };
    CloseDialog();
    VUIManager::PushDialog<VM3BuyBoosterDialog>("Game_Buy_Booster_Dialog")->Init(boosterId, loose(bought), false);
}

void VM3BoosterRecommendDialog::OnClose() {
    ClosedEvent +=
        loose([answer = std::exchange(callBack, nullptr), taken = useBooster ? boosterId : ""] { answer(taken); });
    CloseDialog();
}
