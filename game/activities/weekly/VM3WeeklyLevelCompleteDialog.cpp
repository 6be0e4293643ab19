#include "game/activities/weekly/VM3WeeklyLevelCompleteDialog.h"

#include "game/festival/VUserFestivalCurrencyLabel.h"
#include "game/level/modes/LevelResults.h"
#include "game/playerdata/VUserData.h"
#include "game/runtime/GameUtils/Scene.h"
#include "game/ui/VUIManager.h"
#include "game/ui/counters/CurrencyLabels.h"

TYPE_NAME(VM3WeeklyLevelCompleteDialog, "Game_Weekly_Level_Complete_Dialog");

using namespace VMatch3;

void VM3WeeklyLevelCompleteDialog::Init(Shared<VEraseRuntimeData> runtime, Callback<> callback) {
    _runtime = std::move(runtime);
    ClosedEvent += callback;
    const int tickets = LevelResults::ChallengeTickets(*_runtime);
    ticket->text = std::to_string(tickets);
    GameUtils::FindChildTypeRecursive<VUserTicketLabel>(object)->SetInitValue(VUserData::Current()->GetTickets() -
                                                                              tickets);
    const bool isFestive = _runtime->festivalCurrencyCount > 0;
    festivalResTrans->SetActive(isFestive);
    festivalLabelTrans->SetActive(isFestive);
    if (isFestive) ShowFestivalCurrency();
    PlaySound(isFestive ? "ui_festival_cat_complete" : "ui_weekly_complete");
}

void VM3WeeklyLevelCompleteDialog::ShowFestivalCurrency() {
    const VEraseMapExtraData& settings = *_runtime->extraMapData;
    const int amount = _runtime->festivalCurrencyPaid;
    festivalLabel->text = std::to_string(amount);
    festivalCurrencyIcon->sprite = festivalCurrencyResIcon->sprite = settings.currencyIcon;
    auto currency = VTableManager::GetItemByID(settings.currencyId);
    auto counter = GameUtils::FindChildTypeRecursive<VUserFestivalCurrencyLabel>(festivalResTrans);
    if (!currency || !counter) return;
    counter->currencyType = currency->TypeParam;
    counter->SetInitValue(std::max(VUserData::Current()->GetFestivalCurrencys(currency->TypeParam) - amount, 0));
}

void VM3WeeklyLevelCompleteDialog::OnContinue() {
    if (_goesOn || VUIManager::GetTop().get() != this) return;
    _goesOn = true;
    using Flight = GameEvents::UserAddItemWithAnim;  // of nothing: the win has granted them, the counters follow now
    Send(Flight::Create(VItemType::TICKET, 0, "", ticketImg->WorldPosition()));
    if (_runtime->festivalCurrencyCount > 0)
        Send(Flight::Create(_runtime->extraMapData->currencyId, 0, "", festivalImg->WorldPosition()));
    Delay(1.5, [this] { VUIManager::PopDialog(this); });
}
