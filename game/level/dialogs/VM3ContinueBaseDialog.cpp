#include "game/level/dialogs/VM3ContinueBaseDialog.h"

#include "engine/scene/Application.h"
#include "game/playerdata/VM3UserData.h"
#include "game/playerdata/VUserData.h"
#include "game/runtime/GameUtils/Text.h"

static Row<VTableM3TimesPrice::Entry> PriceOfContinue(int number) {
    if (auto price = VTableManager::GetM3TimesPriceByID(number)) return price;
    Row<VTableM3TimesPrice::Entry> last;
    for (auto price : VTableManager::GetM3TimesPrice().entries)
        if (!last || price->Id > last->Id) last = price;
    return last;
}

void VM3ContinueBaseDialog::Init(Shared<VMatch3::VEraseRuntimeData> runtime, Callback<bool> answer) {
    runtimeData = std::move(runtime);
    callback = std::move(answer);
    entry = PriceOfContinue(runtimeData->ContinueTimes + 1);
}

void VM3ContinueBaseDialog::OnPurchase() {
    if (ButtonClickInterval()) return;
    const int number = runtimeData->ContinueTimes + 1;
    const std::string key = "continue" + (number > 10 ? "10+" : std::to_string(number));
    Callback<> afterPop = own([this] {
        GrantContinue();
        runtimeData->CostGemInGame(entry->CostGem);
        DoCallback(true);
    });
    Callback<bool> paid = own([this, key, afterPop](bool success) {
        if (!success) return;
        runtimeData->hasPaidToGoOn = true;
        VUIManager::PopDialog(this, afterPop);
        PurchaseCallback();
        ContinueTimesBI(key);
    });
    Send(GameEvents::UserCheckAndCostItem::Create(VItemType::GEM, entry->CostGem, paid, key));
}

void VM3ContinueBaseDialog::GrantContinue() {
    Send<GameEvents::AddMoveOrTime>();
    Send(GameEvents::PurchaseContinue::Create(entry, runtimeData->mode()));
    runtimeData->increaseContinueTimes();
    VUserData::Current()->m3UserData->statisticsInfo.LevelContinue(runtimeData->gameMode, entry->CostGem);
}

void VM3ContinueBaseDialog::OnWatchRV() {
    if (!Application::hasNetwork) return GameUtils::Prompt("TID_UI_NET_ERROR");
    VUIManager::PopDialog(this, loose([play = runtimeData, answer = std::exchange(callback, nullptr)] {
        Send(GameEvents::EraseTryEndGame::Create(play, answer));
    }));
}

void VM3ContinueBaseDialog::OnClose() {
    VUIManager::PopDialog(this, own([this] { DoCallback(false); }));
}

void VM3ContinueBaseDialog::ContinueTimesBI(const std::string& key) const {
    const bool isWeekly = runtimeData->gameMode == VMatch3::VGameMode::CHALLENGE;
    Send(BiEvents::VGB_SendBoosterUseBi::Create(isWeekly ? "weekly_challenge" : "level",
                                                isWeekly ? runtimeData->stageId : runtimeData->levelId,
                                                runtimeData->UUID, key, 0, 0, false));
}
