// Shows what a won level has paid. Its counters stand at the balance from before, until the icons have flown to them.
#pragma once
#include "game/level/dialogs/VehicleDialog.h"
#include "game/match3/game/VEraseStepHelper.h"
#include "game/ui/VUIManager.h"

namespace VMatch3 {
class VM3GameLevelCompleteDialog : public VehicleDialog {
public:
    void Init(Shared<VEraseRuntimeData> runtime, int coin, int failedCount, Callback<> callback);
    CLICK(OnContinue);
    CLICK(OnShareWin) { Send<GameEvents::ShareM3WinConstant>(); }

private:
    MEMBER_ENUM(Stage, Opening, Open, GoingOn, Leaving)

    ON(GameEvents::FinishM3);
    ON(GameEvents::ShareShowM3WinConstantButton) { winShareRoot->SetActive(true); }

    void ShowCoins(int coin);
    void ShowGems();
    void InitializedFestival();
    void SetFestivalDecor();
    void ShowGuests();
    void ShowElitePoints();
    void PlayGirlEnter();
    void OnEnterFinish();

    void DoScheduledActionWhenContinue();
    Routine LeaveAfterFlights(Callback<> next);

    NODE(Text, coinLabel, gemLabel, festivalLabel, winCountLabel, txtEliteTournamentPointIcon);
    NODE(Image, festivalCurrencyIcon, festivalCurrencyResIcon, imgEliteTournamentPointIcon);
    NODE(SceneObject, coinImg, gemImageTrans, gemLabelTrans, gemTrans, winShareRoot, eliteTournamentRoot);
    NODE(SceneObject, festivalImg, festivalResTrans, festivalLabelTrans);
    OPTIONAL_NODE(SceneObject, coinResource, coinImage, coinCount, coinRoot, masterRoot, tapToContinue);
    OPTIONAL_NODE(SceneObject, festivalRoot, festivalRoot2);

    Shared<VEraseRuntimeData> _runtime;
    int _failedCount = 0;
    Callback<> _callback;
    bool hasFestivalCurrency = false, hasGem = false;
    VEraseStepHelper::Components _guests;
    Stage _stage = Stage::Opening;
    bool _waitAutoFinish = false;  // a guest has something to show: it goes on without a tap
};
}  // namespace VMatch3
