// The display around the board. It pauses the level while another dialog lies on it. Its clips and delays take the same
// real time at every speed of play.
//
// Its parts are components on the same object: moves, goals, boosters, the energy meter, the offer of a video.
#pragma once
#include "game/level/hud/ShownLevel.h"
#include "game/match3/game/VEraseStepHelper.h"

namespace VMatch3 {
class BoosterBar;
class EnergyMeter;
class GoalsDisplay;
class MovesDisplay;
class StartVideoOffer;
class VEraseMapController;

class VEraseGameDialog : public VGameDialogBase {
public:
    static constexpr const char* NAME = "Game_Dialog";

    void Init(Ref<VEraseMapController> controller);
    void UpdateNewLevel();
    void ShowPart();  // which of the board's parts is played, and how many there are
    void SetHide(bool hide) { content->SetActive(!hide); }
    void ShowAnimation(Callback<> callback);
    void HideAnimation(Callback<> callback);
    const Ref<VEraseMapController>& controller() const { return _controller; }
    NODE(Rect, mapArea);

    const Ref<MovesDisplay>& Moves() const { return _moves; }
    const Ref<GoalsDisplay>& Goals() const { return _goals; }
    const Ref<BoosterBar>& Boosters() const { return _boosters; }
    const Ref<EnergyMeter>& Energy() const { return _energy; }
    void PlayAddMoveOrTime() { MoveChanged(); }

    // ---- timed events ----
    // What was collected flies off from the first place after the level. What the board gives flies to the second.
    Vector3 FestivalCurrencyPosition() const { return festivalImg->object->WorldPosition(); }
    Vector3 GetFestivalCurrencyPosition() const { return festivalTargetTran->WorldPosition(); }
    bool FestivalFlyCompleted() const { return _festivalFlyCompleted; }
    Vector2 GetFestivalCurrencySize() const { return festivalImg->Rectangle().WorldArea().Size(); }
    void PlayCurrencyCollect();
    Vector3 GuestsPosition() const { return guestsTarget->WorldPosition(); }

    void OnLoseTop() override;
    void OnBecomeTop(bool fromPush) override;
    void OnBackKey() override;

private:
    void Wake() override;
    void Start() override;
    CLICK(OnSetting);

    ON(GameEvents::BreakSetEraseTimeScale) { _breakSetEraseTimeScale = true; }
    ON(GameEvents::EraseGameFinish) { _isGameEnded = true; }
    ON(GameEvents::EraseChallengeFinish) { _isGameEnded = true; }
    ON(VUIEvents::SetGameEndCoverBg, e);
    ON(GameEvents::EraseFestivalCurrency);
    ON(GameEvents::EraseHideFestivalCurrency);
    ON(VUIEvents::DialogPushFinish, e);

    void InitBadges();
    void InitTitle();
    void ShowTimedEvents();
    void ShowGuests();
    void MoveChanged();

    NODE(SceneObject, content);
    NODE(Image, gameEndCoverBg);
    NODE(SceneObject, normalLevelGo, hardLevelGo, superHardLevelGo, challengeLevelGo);
    NODE(Text, normalLevelTitle, hardLevelTitle, superHardLevelTitle, normalLevelTitleEx, challengeTitle);
    NODE(SceneObject, beforeNumber, afterNumber);  // the words around the level's number
    NODE(Text, partSign);

    NODE(SceneObject, festivalNode, festivalCurrencyCollected, festivalTargetTran);
    NODE(Image, festivalImg);
    NODE(Text, festivalText);
    NODE(SceneObject, guests, guestsTarget);

    Ref<VEraseMapController> _controller;  // may go while the closing clip still plays
    ShownLevel _level;
    bool _hasTutorial = false, _isGameEnded = false;
    bool _breakSetEraseTimeScale = false;  // the next dialog on top keeps the level's speed
    int _openedSettings = 0;               // how often, after the first move

    Ref<MovesDisplay> _moves;
    Ref<GoalsDisplay> _goals;
    Ref<BoosterBar> _boosters;
    Ref<EnergyMeter> _energy;
    Ref<StartVideoOffer> _video;

    int _leftMove = 0;
    int _festivalCurrencyCount = 0;
    bool _festivalFlyCompleted = false;
    VEraseStepHelper::Components _guests;
};
}  // namespace VMatch3
