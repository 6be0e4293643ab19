// Celebrates a won level of the weekly challenge while its bonus is played, and counts the tickets. The mode pays them
// afterwards.
#pragma once
#include "game/level/dialogs/DialogParts.h"
#include "game/match3/game/VEraseRuntimeData.h"
#include "game/ui/VUIManager.h"

namespace VMatch3 {
class VEraseMapController;
}

class VM3WeeklySuccessDialog : public VGameDialogBase {
public:
    VM3WeeklySuccessDialog() { isIgnoreMask = true; }
    void Init(Ref<VMatch3::VEraseMapController> mapController, Callback<> bonusCallBack);
    void Finish(Callback<> callback);  // the bonus is over
    CLICK(OnTapContinue);

private:
    using Node = Ref<SceneObject>;
    ON(GameEvents::EraseMagicExplore, e);
    ON(GameEvents::EnergyItemExplore, e);
    ON(GameEvents::EraseSyncFestivalCurrency, e);
    void BeginBonus();
    Routine IntroduceFestival();
    void FlyFestivalCurrency(Vector3 from);
    Routine FlyStepTickets(int count, Hold isOver);
    void SyncTickets() { tickets->text = std::to_string(_baseTicket + _exploreTicket + _stepTicket); }
    void FlyTicket(Vector3 from, int& counted, int count);
    Vector3 StepCounterPosition() const;  // of the recommended moves that are left

    NODE(Text, tickets, festivalLabel);
    NODE(Image, festivalIcon, festivalFly);
    NODE(SceneObject, ticketFly, ticketFlyTarget, ticketFlyFrom, festivalRoot);
    NODE(SceneObject, collectCoinEffect, collectFestivalCurrencyEffect);

    Ref<VMatch3::VEraseMapController> _mapController;
    Shared<VMatch3::VEraseRuntimeData> _runtime;  // none before Init
    Callback<> _bonusCallBack;
    int _baseTicket = 0, _exploreTicket = 0, _stepTicket = 0, _exploreCount = 0;
    int _baseFestivalCurrency = 0, _exploreFestivalCurrency = -1;  // the first icon brings all that was collected
    LevelDialogs::CounterFlights _flights;
};
