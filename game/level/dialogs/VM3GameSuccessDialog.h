// Celebrates a won level while its bonus is played, and counts what that earns. The mode pays it afterwards.
#pragma once
#include "engine/motion/Tween.h"
#include "game/level/dialogs/VehicleDialog.h"
#include "game/ui/VUIManager.h"

namespace VMatch3 {
class VEraseMapController;

class VM3GameSuccessDialog : public VehicleDialog {
public:
    VM3GameSuccessDialog() { isIgnoreMask = true; }
    void Init(Ref<VEraseMapController> mapController, Callback<> beginBonus);
    void Finish(Callback<> callback);  // the bonus is over
    void CloseWithSkip(Callback<> callback);
    CLICK(OnTapContinue);

private:
    using Node = Ref<SceneObject>;
    ON(GameEvents::EraseIncreaseTargetDisplay, e);
    ON(GameEvents::EraseMagicExplore, e);
    ON(GameEvents::EnergyItemExplore, e);
    ON(GameEvents::EraseCoinExplore, e);
    ON(GameEvents::EraseSyncFestivalCurrency, e);
    void Wake() override;

    void ChooseLook(const std::string& suffix);
    void BeginBonus() { std::exchange(_beginBonus, nullptr)(); }
    int GetCoinMult() const;
    int GetFestivalCoinMult() const;
    bool MultipliesCoins() const { return _play->goal.IsCoinGoal && _play->glodMultiply > 1; }
    bool CountsCoins() const { return _play && _play->paysCoins() && !_flights.areSkipped(); }

    void SyncCoin();
    void FlyCoinAndSync(VCoordinate from);
    void InitializeFestival();
    Node LoadFestivalEffect(const std::string& name);
    Routine IntroduceFestival();
    void FlyFestivalCurrencyAndSync(const Node& source, Vector3 from, float destroyTime, float seconds);
    void SyncFestivalCurrency();

    Routine IncreaseGold();
    Routine IncreaseFestival(int multiplier);
    Routine CountUpAndClose(Ref<Text> label, int from, int to);
    void CloseAndCallback();
    void PlayCloseSpin() { DriveOut(_play->paysCoins() ? "open_out" : "close_out"); }

    NODE(SceneObject, flyIcon, coinObj, coinObjBig, coinRoot, fxMul2, fxMul3, collectCoinEffect, tapNode);
    NODE(SceneObject, collectFestivalCurrencyEffect, festivalFxMul, flyCurrencyTrans);
    NODE(SceneObject, festivalAttachmentObj, festivalAttachmentFxObj);
    NODE(Text, coinLabel, txtFesMul, festivalCurrencyLabel);
    NODE(Image, festivalMultIconImg);
    OPTIONAL_NODE(SceneObject, coinFx, fxGameSuccess, fxGameSuccessBig);
    NODES(SceneObject, wordsFx);

    Ref<VEraseMapController> _mapController;
    Shared<VEraseRuntimeData> _play;  // none before Init
    Callback<> _beginBonus, _callback;
    int _baseCoin = 0, _totalCoin = 0, _hardLevelCoinMult = 1, _hardLevelFestivalCurrencyMult = 1;
    float _exploreCoin = 0;
    int _baseFestivalCurrency = 0, _exploreFestivalCurrency = -1;  // the first icon brings all that was collected
    bool _canSkip = false;
    LevelDialogs::CounterFlights _flights;
    Node _flyTarget, flyFestivalCurrencyIcon, baseFlyFestivalCurrencyIcon;
};
}  // namespace VMatch3
