// The catalogue of what the board shows: an operation for each change that the rules make, and for each answer to the
// player's hand. An operation gives animations for the player to start; its effects schedule themselves.
//
// With isEmptyAnim nothing is shown and nothing is given. All steps end with the board, which the elements outlive.
// Times are seconds of game time. Each family has a file: VPredefinedAnimSwap.cpp and so on.
#pragma once
#include "game/board/VEraseTweenExtension.h"
#include "game/match3/engine/EraseAnimSink.h"

class LineRenderer;

namespace VMatch3 {
class VAnimationPlayer;
class VEraseDecorationAreaView;
class VEraseElementView;
class VEraseGameDialog;
class VEraseMapBoard;
class VEraseMouseHoleView;
class VEraseRuntimeData;
struct VElementCfgItem;

// An effect of the pool. Tweens that move it end with the loan, since it may be lent again in the same frame.
class LentEffect : public engine::Target {
    // An empty component whose life measures the loan. The scene object lives on in the pool, so
    // its own life could not tell one loan from the next.
    class Loan : public Component {};

public:
    // The target follows the component added here, not the object. A copy adds none, so all copies
    // of one LentEffect share a loan and end together. The object must not be null.
    explicit LentEffect(const Ref<SceneObject>& fx) : Target(fx->Add<Loan>()) {}
    void EndLoan() const {
        // Ending a loan twice does nothing. A copy kept from an earlier loan fails this test too,
        // so it cannot end a later loan of the same object.
        if (*this) Destroy(object->Get<Loan>());
    }
    // Tells whether the loan still runs, not whether the object exists. A step that may run after
    // the end should ask this first.
    explicit operator bool() const { return life.alive(); }
    // Does not look at the loan. After its end the object may already serve another effect, and a
    // change through here would show there.
    SceneObject* operator->() const { return object.operator->(); }
    // For tweens on a child of the effect: they get the life of the loan, as the growing beam of
    // ShootRay does. Bound to the child alone they would run on after the object went back to the
    // pool.
    engine::Target Part(const Ref<SceneObject>& part) const { return VEraseTweenExtension::While(life, part); }
};

// Shows an effect for a while.
struct FxCall {
    using Step = Function<void(const LentEffect& fx)>;
    // Both the key of the pool and the switch: an empty name drops the whole call. The order of
    // these fields matters, since callers use designated initializers, which must follow it, and
    // ShootRay fills the first five by position.
    std::string name;
    // Read only when no parent is given.
    VCoordinate co{};
    // The delay runs first and the duration starts after it, so the effect goes back to the pool
    // after the sum of both.
    float duration = 2, delay = 0;
    // Either may be left out. onBegin runs after parent, position and scale are set, so what it
    // changes stays. onFinish runs while the loan still lives.
    Step onBegin{}, onFinish{};
    Ref<SceneObject> parent{};  // in place of the cell
    // The same for all three axes; zero or less counts as 1.
    float scale = 1;
    // Added to the place of the cell, or under a parent the whole position.
    Vector2 offset{};
};

// The copy of an element on its way to the HUD.
struct TargetFlight {
    // False where the caller's own sequence releases the view, as in CombieToSpecial, CombieErase
    // and FlyTargetAndEraseWithFx. Otherwise the piece could go before its own animation is over.
    bool removeOldView = true;
    // addFlyTime spreads the landings of pieces that leave together: the merging of a match gives
    // each piece 0.075 seconds more than the one before it.
    float delay = 0, addFlyTime = 0;
    std::optional<Vector3> birthPos{};  // in the world; else where the element is
    std::string sprite{};               // else the element's own
};

// How a blast shakes the pieces around it.
struct AreaPush {
    // The bombs fill this struct by position. Range and force are both int and the rest are all
    // float, so fields in another order would still compile and shake the board wrongly.
    int range;    // cells
    int force;    // board pixels
    float speed;  // seconds that it takes to the edge of an area, or along a line from one cell to the next
    // BombErase gives the same delay to the push and to the flashes on the ground, which makes
    // them start together.
    float pushTime, delay;
};

class VPredefinedAnim final : public EraseAnimSink {
public:
    using Element = VEraseElement;

    explicit VPredefinedAnim(Ref<VEraseMapBoard> mapBoard);
    // Must run before elements are erased, because CountInPlace reads the goal from the runtime
    // data without a test.
    void Init(Ref<VEraseGameDialog> ui, Shared<VEraseRuntimeData> runtime);
    // Keeps the address only, so the map must live as long as it is used here. FlashTop,
    // MiddleOfTop, Proxy and ShootRay read it without a test, while FlashCellGround does nothing
    // before the first call.
    void SetCurrentMap(VEraseMap& map) { _eraseMap = &map; }
    // Goes through the board, so it may be called only when isEmptyAnim is false.
    Ref<VAnimationPlayer> player() const;
    void AddAnim(EraseAnims anims) override;

    // ---- common steps ----
    void FxWithDuration(FxCall call);
    // Sounds at once. Being static it cannot see isEmptyAnim, so a caller that must stay silent
    // without a board has to test that first.
    static void PlayAudio(const std::string& audioName);
    // Unlike the form above it makes no sound until the player runs the list it answers.
    EraseAnims PlayAudio(const std::string& audioName, float delay) override;
    void TweenDelay(Action callback, float duration);
    // Null without a board, without a current cell, or when the board makes no view, so callers
    // test the answer before they use it.
    Ref<VEraseElementView> CreateElementView(Element& e);
    // Takes an element without a view as well, so a late step can call it without looking first.
    void ReleaseElementView(Element& e);
    // Empty when the element has no view at the time of the call, even if it gets one before the
    // list would play.
    EraseAnims PlayElementAnimation(Element& e, const std::string& animName) override;
    float PlayAnimToAllUnderLayer(Element& top, const std::string& animName);
    void FlashCellGround(VCoordinate co, float delay = 0);
    void FlashElementGround(const Element& element, float delay = 0);
    // Adds to a sequence that the caller has begun and must still hand on, as MagicErase does. It
    // does not ask for isEmptyAnim while building, so the caller does.
    void AppendCommonErase(Element& e, Sequence& sequence);
    // The delay lies between the effect and the release of the view. In EraseWithCfg it lies
    // before the effect.
    EraseAnims EraseWithFx(Element& e, const std::string& fxName, const std::string& soundName, float delay) override;
    EraseAnims EraseWithCfg(Element& e, float delay) override;
    // Here a flight does not replace the erase effect as it does in EraseWithFx and EraseWithCfg:
    // both are shown.
    EraseAnims FlyTargetAndEraseWithFx(Element& e, float eraseDelay) override;
    // Effect, sound, clip and timing come from the configuration of the old element, not of the
    // one that is made.
    EraseAnims ModifyWithCfg(Element& old, Element& made, float delay) override;
    // Changes the views after the delay without effect, sound or clip.
    EraseAnims ModifyDirectly(Element& old, Element& made, float delay) override;
    // Releases no view itself: the element is handed to the drop driver, where it waits.
    void RemoveByLogic(Element& e) override;

    // ---- flights to counters, which change when the copy lands ----
    bool NeedFlyTarget(VElementName name) const;
    bool IsDecorateTarget(VElementName name) const;
    static void IncreaseTargetDisplay(VLvTarget target);
    static void SyncTargetNeedDisplay(VLvTarget target);
    static void IncreaseCurrencyDisplay(Element& e);
    static void IncreaseBakeCakeForkDisplay(Element& e);
    EraseAnims FlyToTarget(Element& e, const TargetFlight& flight = {});
    void CheckDecorateTarget(Element& e, float delay = 0) override;  // covered areas count it: once for each element
    EraseAnims FlyToCurrency(Element& e) override;
    EraseAnims FlyToBakeCakePot(Element& e) override;
    EraseAnims AddTournamentScore(VElementName eleName, VCoordinate co, float delay) override;
    float AddMoveOrTime();  // answers how long to wait for the flight

    // ---- the player's hand ----
    EraseAnims Swap(Element& e, bool isFrom, bool checkEnd) override;
    static void KillHintBounce(VEraseElementView& view);
    EraseAnims SwapEffect(Element& e, bool horizontal) override;
    EraseAnims SpecialSwapEffect(VCoordinate from, VCoordinate to) override;
    std::string GetMixEffectName(VCoordinate from, VCoordinate to) const;
    EraseAnims InValidMove(VCoordinate co, VDirection dir);
    EraseAnims InValidMoveAnim(Element& e, VDirection dir);
    EraseAnims ShakeHead(Element& e);
    void PlayElementTap(VCoordinate co);
    void ShowTapEffect(VCoordinate co, bool canSwap);
    void ShowTapEffect(VCoordinate co);  // on a decoration area
    void HideTapEffect();

    // ---- hints; they play by themselves ----
    void HintNormal(const Cells& cos, VCoordinate from, VCoordinate to, bool isSpecialSwap, bool justHighlightAndScale);
    // Passes isSpecialSwap as false and justHighlightAndScale as true, so a merge hint differs
    // from a normal one by these flags alone.
    void HintMerge(const Cells& cos, VCoordinate from, VCoordinate to) { HintNormal(cos, from, to, false, true); }
    void HintSpecial(const Cells& cos, VCoordinate from, VCoordinate to);
    void HintDoubleTap(VCoordinate doubleTap);
    void HideHint();
    void SpecialUseHint(VCoordinate co);
    void HideSpecialBoosterUseHint();

    // ---- single elements that go ----
    EraseAnims NormalErase(Element& e, float delay, bool isPatternMatch, int combo) override;
    EraseAnims BombNomralErase(Element& e, float delay, bool isPatternMatch, int combo) override;
    EraseAnims SimpleErase(Element& e, float delay) override;
    EraseAnims CoinErase(Element& e, bool bonusMode) override;
    EraseAnims NoEffectErase(Element& e, bool immediate) override;
    EraseAnims CollectionErase(Element& e);
    EraseAnims PawErase(Element& e, unsigned delaySegs) override;
    EraseAnims RainBowErase(Element& e, int eraseColor, bool erase) override;
    EraseAnims DishErase(Element& e, float delay) override;
    EraseAnims BreadCollect(Element& e) override;
    EraseAnims ModifyWithFx(Element& old, Element& made, const std::string& fxName, const std::string& soundName);
    EraseAnims DecreaseLayerModify(Element& old, Element& made, float duration);
    EraseAnims NormalModifyCollect(Element& e) override;
    void PlayLockElementEffect(VCoordinate co);

    // ---- rockets and planes ----
    EraseAnims RocketLineH(VCoordinate center, VCoordinate leftEnd, VCoordinate rightEnd, const std::string& rocketFx,
                           float delay, const std::string& audioName);
    EraseAnims RocketLineV(VCoordinate center, VCoordinate upEnd, VCoordinate downEnd, const std::string& rocketFx,
                           float delay, const std::string& audioName);
    EraseAnims LineHErase(Element& e, VCoordinate leftEnd, VCoordinate rightEnd, bool removeView,
                          const std::string& fxName, const std::string& rocketFx) override;
    EraseAnims LineVErase(Element& e, VCoordinate upEnd, VCoordinate downEnd, bool removeView,
                          const std::string& fxName, const std::string& rocketFx) override;
    EraseAnims LineCross(VCoordinate co, Element* from, Element* to, VCoordinate leftEnd, VCoordinate rightEnd,
                         VCoordinate upEnd, VCoordinate downEnd, float delay, bool isBooster) override;
    EraseAnims ThreeLineErase(Element& center, Element* other, const Edges& edges, const std::string& boomFx,
                              const std::string& rocketFx) override;
    EraseAnims FlyPlane(VCoordinate co, const std::string& flyFxName, float duration, VCoordinate target,
                        float zAngle) override;
    EraseAnims EnergySpade(VCoordinate co, float initAngle, float duration) override;
    EraseAnims PreClearPlane(VCoordinate co, float initAngle, float duration) override;
    EraseAnims SmallCrossErase(Element& e) override;
    EraseAnims Square3x3Erase(Element& e) override;

    // ---- bombs, colour erases, and the making of specials ----
    EraseAnims BombErase(Element& e, const Cells& cos) override;
    // Both views go at once, but the blast, the push and the ripple are all measured from the cell
    // of center.
    EraseAnims SuperBombErase(Element& center, Element& another, const Cells& cos) override;
    // magic is the piece that charges, shrinks and is released; center gives the cell from which
    // the rays start, and its view is not touched here. With MSG_NONE as turnMsg no target is
    // taken to turn into something else.
    EraseAnims MagicErase(Element& center, Element& magic, const Rays& rays, VMsgName turnMsg) override;
    // The cell of from carries the effect. Both pieces stay until FULLSCREEN_DELAY has passed and
    // are then released together.
    EraseAnims FullScreenErase(Element& from, Element& to) override;
    // The index is the place of the piece in its match. It lengthens the flight to the counter but
    // leaves the merge as it is.
    EraseAnims CombieToSpecial(Element& e, VCoordinate to, int index) override;
    // The piece swells and shrinks on its own cell instead of moving to the special. The index
    // works as in CombieToSpecial.
    EraseAnims CombieErase(Element& e, int index) override;
    EraseAnims CombieTurn(Element& e, float delay) override;
    void QiLangAnimation(const VEraseMap& map);  // a wave along the directions of falling

    // ---- obstacles ----
    void RefreshEnergyBomb(Element& e, bool underCirrus) override;
    EraseAnims IncreaseEnergy(Element& e, float delay) override;
    EraseAnims ModifyColorBox(Element& old, Element& made, float delay) override;
    EraseAnims ErasePackingBorder(Element& e, const std::string& fxName, const std::string& soundName) override;
    // An erase by configuration without delay, so a counted centre flies to its counter like other
    // elements.
    EraseAnims ErasePackingCenter(Element& e) override { return EraseWithCfg(e, 0); }
    EraseAnims ModifyPackingBoxCenter(Element& old, Element& made, float delay) override;
    EraseAnims ModifyRopeHead(Element& old, Element& made, float delay) override;
    EraseAnims RopeErase(Element& e, int ropeIndex, bool erase, float delay) override;
    EraseAnims SandLevelDown(Element& old, Element& made, float delay) override;
    EraseAnims SandErase(Element& e) override;
    EraseAnims ButtonLevelDown(Element& old, Element& made, float delay) override;
    EraseAnims ButtonTriggerAni(Element& e, float delay) override;
    EraseAnims ButtonChainTriggerFlyTarget(Element& e, float delay) override;
    EraseAnims SpreadSandErase(Element& e) override;
    EraseAnims GenSpreadSand(Element& e, float delay) override;
    EraseAnims SpreadSandJarErase(Element& e, const Cells& cos) override;
    EraseAnims Iceberg(Element& e, VCoordinate co) override;
    EraseAnims FlapActive(Element& e, bool active) override;
    EraseAnims SyncPhoneState(Element& e, bool force) override;
    EraseAnims PhoneCollect(Element& e) override;
    EraseAnims SyncMouseHoleState(Element& e, bool force) override;
    EraseAnims MouseHoleRefresh(Element& e) override;
    EraseAnims MouseCollect(Element& e) override;
    EraseAnims BubbleMachineErase(Element& e, const List<Element*>& targets, const List<float>& seconds) override;
    EraseAnims JewelryBoxClose(Element& old, Element& made, float delay) override;
    EraseAnims BearErase(Element& e, float delay) override;

    // ---- what comes onto the board, boosters, shuffles ----
    EraseAnims DropGen(Element& e, float delay = 0) override;
    EraseAnims SimpleGen(Element& e, float delay) override;
    EraseAnims GenJam(Element& e, float delay) override;
    EraseAnims CollectionGen(Element& e, VCoordinate co, VElementName gen, unsigned flightSegs) override;
    EraseAnims GiftBox(Element& e, VCoordinate co, VElementName gen, unsigned flightSegs) override;
    EraseAnims Hammer(VCoordinate co, float duration) override;
    EraseAnims ModifyBooster(Element& old, Element& made, float delay) override;
    EraseAnims ConstantWinBoosterReplace(Element& old, Element& made, float delay) override;
    EraseAnims BonusModeTurnSpecial(Element& old, Element& made, float delay) override;
    // Works during the call and answers an empty list in every case, so it must be called at the
    // moment when the change is to be seen.
    EraseAnims MagicTurnElement(Element& old, Element& made, float delay) override;
    EraseAnims Shuffle(VCoordinate co, bool isBooster) override;
    EraseAnims ShuffleReplace(Element& from, Element& to) override;
    EraseAnims ShuffleFx(bool isBooster) override;

    // ---- pieces that a blast shakes; the board's coming and going ----
    void PushCellTween(VCoordinate co, Vector2 force, float pushTime, float delay, bool slant,
                       float firstPushTimeRatio);
    void BombAreaPush(VCoordinate co, const AreaPush& push);
    void LinePushTween(VCoordinate co, VDirection dir, int len, const AreaPush& push, bool includeStart,
                       bool includeCenter);
    void LinePushTween(VCoordinate co, VDirection dir, int len, bool includeStart);
    void ThreeLinePushTween(VCoordinate co, VDirection dir, int len, int range, bool includeStart);
    EraseAnims Appearance(Element& e, float delay);
    EraseAnims AppearanceForHide(Element& e, float delay);
    EraseAnims Disappear(const Ref<VEraseElementView>& view, float duation);

    // ---- nobody calls these yet ----
    void ShowHintLineRender(const Cells& cos);                            // around cells that a hint means
    static List<Vector3> GeneRoundedBorder(const List<Vector3>& border);  // its last point repeats the first
    static void IncreaseTournamentDisplay(int score);
    static void ScaleParticle(const Ref<SceneObject>& fx, float scale);
    void PhoneHint(Element& e);
    EraseAnims EraseElement(Element& e, float delay);
    EraseAnims SpecialSwap(Element& from, Element& to);
    EraseAnims SquareErase(Element& e);
    EraseAnims ConveyerMove(Element& e);

private:
    struct Hint {
        Tween loop, glow;
        int breathCount = 0;
        List<Ref<VEraseElementView>> outlined;
        Ref<LineRenderer> border;
        Ref<SceneObject> specialMarker, boosterMarker;
    };
    struct Throw;

    // ---- steps of several families ----
    Sequence After(float delay, Action step) const;
    // Puts the work off to the start of the list. What the step needs must therefore be captured
    // in a way that lasts until then.
    EraseAnims AtStart(Action step) const;
    Ref<SceneObject> TakeFx(const std::string& name) const;  // under the page's effect root
    void ShowFx(const std::string& name, VCoordinate co, float duration = 2, float delay = 0);
    // Takes a point in the space of ToMapPosition, for places that are not the middle of a cell.
    void ShowFxAt(const std::string& name, Vector2 boardPoint, float duration = 2, float delay = 0);
    // Null when the new element gets no view. An empty clip leaves the new view as it was made.
    Ref<VEraseElementView> ReplaceView(Element& old, Element& made, const std::string& clip = {});
    Element& Proxy(VElementName name, VCoordinate co);  // flies for something that is no element
    // Answers the seconds of the clip, and 0 when there is no clip or no view. EraseElementTween
    // takes the answer as the time until it releases the view.
    float PlayConfigured(Element& e, const VElementCfgItem& config, const std::string& clip);
    // The configuration is a parameter of its own because ModifyElementTween shows the effect of
    // the old element at the place of the new one.
    void ShowEraseEffect(const VElementCfgItem& config, const Element& e);
    // Ends when the clip starts, after delay and erase_delay. The release of the view is a delayed
    // call of the player, so waiting for this tween is not waiting for the view to go.
    Tween EraseElementTween(Element& e, float delay);
    Tween ModifyElementTween(Element& old, Element& made, float logicDelay, const VElementCfgItem& oldElementCfg);
    // For an element that is erased without a flight, so its counter changes at once instead of on
    // landing.
    void CountInPlace(const Element& e);
    static void SyncTargets(std::initializer_list<VLvTarget> targets);
    Vector2 MiddleOfTop(VCoordinate co) const;  // in board space
    void FlashTop(VCoordinate co);

    // ---- flights ----
    EraseAnims FlyIfCounted(Element& e, const TargetFlight& flight);
    void LaunchToTarget(Element& e, const TargetFlight& flight, const LentEffect& fx, Vector3 toPos, float flyTime);
    void LandOnTarget(VLvTarget target, const std::string& soundName);
    void FlyToDecoration(VCoordinate from, VDecorationAreaTarget target, const Ref<VEraseDecorationAreaView>& area);
    EraseAnims FlyToken(Element& e, Vector3 toPos, FxCall::Step dress, Action land);

    // ---- hints ----
    void Outline(Element* e);
    void Breathe(VCoordinate from, VCoordinate to);
    void Pulse(const Cells& cos);
    void FadeHintBorder();

    // ---- pieces, specials, obstacles ----
    void Burst(const Element& e, float delay);
    EraseAnims PopAway(Element& e, float delay, Function<void(Sequence&)> shrink);
    EraseAnims Rockets(VCoordinate center, VDirection dir, VCoordinate end, VCoordinate oppositeEnd,
                       const std::string& rocketFx, float delay, const std::string& audioName);
    void FireRocket(VCoordinate center, VDirection dir, VCoordinate end, const std::string& rocketFx, float delay);
    void PushAlong(VCoordinate center, VDirection dir, VCoordinate end, VCoordinate oppositeEnd);
    EraseAnims LineErase(Element& e, VDirection dir, VCoordinate end, VCoordinate oppositeEnd, bool removeView,
                         const std::string& fxName, const std::string& rocketFx);
    void BlastBlock(VCoordinate center, float pushDelay);  // its three by three cells flash at once
    void FireThreeLines(VCoordinate center, bool areColumns, const Edges& edges, const std::string& rocketFx);
    void LandPlane(const std::string& fxName, VCoordinate target, Vector2 point, float scale = 1);
    // The delay is that of the centre; the other cells add to it by their distance.
    void RippleGround(VCoordinate center, const Cells& cos, float delay);
    // The index picks one ray from targets, delays and flyTimes, which therefore need the same
    // length. Its times count from the call, so MagicErase calls it inside its first step.
    void ShootRay(VCoordinate center, const Rays& rays, size_t index, VMsgName turnMsg);
    EraseAnims LevelDown(Element& old, Element& made, const std::string& soundName, const std::string& fxName,
                         float fxDuration);
    EraseAnims WithMouseHole(Element& e, Function<void(VEraseMouseHoleView&)> step) const;
    void ThrowBubble(VCoordinate from, Element& target, float flyTime);
    EraseAnims ThrowContent(Element& box, VCoordinate co, VElementName gen, unsigned flightSegs, const Throw& look);
    Ref<VEraseElementView> PutSpecial(Element& old, Element& made, const std::string& fxName, const std::string& clip);
    Tween SwirlTo(VEraseElementView& view, VCoordinate to, float duration) const;

    // Also the target to which After binds its steps. Null exactly when the constructor was given
    // no board.
    Ref<VEraseMapBoard> _mapBoard;
    Ref<VEraseGameDialog> _gameUI;  // may go while flights are in the air
    Shared<VEraseRuntimeData> _runtimeData;
    Ptr<VEraseMap> _eraseMap;
    Hint _hint;
    Ref<SceneObject> _tapEffect;
};
}  // namespace VMatch3
