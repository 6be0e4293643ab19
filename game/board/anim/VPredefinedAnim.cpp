// The common steps of which the other VPredefinedAnim*.cpp build their animations.
#include "engine/motion/ParticleSystem.h"
#include "game/board/VEraseDropDriver.h"
#include "game/board/VEraseElementPool.h"
#include "game/board/anim/Catalogue.h"
#include "game/match3/game/VEraseRuntimeData.h"

namespace VMatch3 {
using namespace Catalogue;

// A null board sets isEmptyAnim, and that flag stands before nearly every use of _mapBoard, since
// player() and TakeFx go through it without a test of their own. The rest of the state comes
// later: Init brings the dialog and the runtime data, SetCurrentMap the map. Operations answer
// with lists built from Timed sequences, while effects go through FxWithDuration and run on the
// player's delayed calls.
VPredefinedAnim::VPredefinedAnim(Ref<VEraseMapBoard> mapBoard) : _mapBoard(mapBoard) { isEmptyAnim = !mapBoard; }

void VPredefinedAnim::Init(Ref<VEraseGameDialog> ui, Shared<VEraseRuntimeData> runtime) {
    _gameUI = ui;
    _runtimeData = std::move(runtime);
}

Ref<VAnimationPlayer> VPredefinedAnim::player() const { return _mapBoard->animPlayer(); }

// The test for an empty list comes before player(), which reads the board. Operations answer an
// empty list under isEmptyAnim, so their answers can be passed here without a board.
void VPredefinedAnim::AddAnim(EraseAnims anims) {
    if (!anims.empty()) player()->AddAnim(anims);
}

// ---- time ----
Sequence VPredefinedAnim::After(float delay, Action step) const {
    Sequence sequence;
    // Zero or a negative delay adds no wait, so the step is then the first thing in the sequence.
    if (delay > 0) sequence.Wait(delay);
    return sequence.Call(_mapBoard, std::move(step));
}

EraseAnims VPredefinedAnim::AtStart(Action step) const { return Timed(After(0, std::move(step))); }

// The sequence is neither returned nor given to the player, so no caller can wait for it.
void VPredefinedAnim::TweenDelay(Action callback, float duration) { After(duration, std::move(callback)); }

// ---- sounds and effects ----
void VPredefinedAnim::PlayAudio(const std::string& audioName) {
    // An empty name is no sound. ShowEraseEffect relies on this and passes erase_sound on as it
    // is.
    if (!audioName.empty()) Send(GameEvents::PlaySound::Create(audioName, false));
}

EraseAnims VPredefinedAnim::PlayAudio(const std::string& audioName, float delay) {
    if (isEmptyAnim) return {};
    // The name is copied, because the step runs after the caller's string may be gone.
    return Timed(After(delay, [audioName] { PlayAudio(audioName); }));
}

// Views are released and goals counted in the steps of effects: these go on without a picture.
Ref<SceneObject> VPredefinedAnim::TakeFx(const std::string& name) const {
    const Ref<SceneObject> effectRoot = _mapBoard->currentMapGrid()->effectRoot();
    const Ref<SceneObject> fx = VEraseElementPool::Instance()->GetFx(name, effectRoot);
    return fx ? fx : SceneObject::Make(name, effectRoot);
}

void VPredefinedAnim::FxWithDuration(FxCall call) {
    // Without a name nothing is scheduled, so onBegin and onFinish do not run either. A step that
    // must happen may not hang on a name that can be empty.
    if (call.name.empty()) return;
    // The delay is read before call moves into the closure. Arguments of one call have no fixed
    // order, so reading call.delay beside the move could read a moved-from object.
    const float delay = call.delay;
    player()->DelayCall(delay, [this, call = std::move(call)] {
        const LentEffect fx(TakeFx(call.name));
        const float scale = call.scale > 0 ? call.scale : 1;
        if (call.parent) fx->SetParent(call.parent);
        // Under a parent the offset is the whole position. Otherwise it is added to the place of
        // the cell.
        fx->position = call.offset + (call.parent ? Vector2() : call.co.ToMapPosition());
        fx->scale = {scale, scale, scale};
        engine::guard("effect", [&] { call.onBegin(fx); });
        // The duration counts from the moment the effect begins, not from the call: with a delay
        // of 0.3 and a duration of 4 the effect goes back after 4.3 seconds.
        player()->DelayCall(call.duration, [fx, name = call.name, onFinish = call.onFinish] {
            engine::guard("effect", [&] { onFinish(fx); });
            // The order matters. onFinish still gets a living loan, then the loan ends and stops
            // the tweens tied to it, and only then may the pool lend the object again.
            fx.EndLoan();
            VEraseElementPool::Instance()->PutFx(name, fx.object);
        });
    });
}

void VPredefinedAnim::ShowFx(const std::string& name, VCoordinate co, float duration, float delay) {
    FxWithDuration({.name = name, .co = co, .duration = duration, .delay = delay});
}

void VPredefinedAnim::ShowFxAt(const std::string& name, Vector2 boardPoint, float duration, float delay) {
    // FxWithDuration adds the place of the default cell, so it is taken off here. If that cell
    // lies at (40, 40), the point (100, 60) gives the offset (60, 20), and the sum is the point
    // again.
    FxWithDuration(
        {.name = name, .duration = duration, .delay = delay, .offset = boardPoint - VCoordinate::zero.ToMapPosition()});
}

void VPredefinedAnim::ScaleParticle(const Ref<SceneObject>& fx, float scale) {
    for (auto& particles : fx->GetBelow<ParticleSystem>(true)) particles->object->scale = {scale, scale, scale};
}

// ---- the ground ----
void VPredefinedAnim::FlashCellGround(VCoordinate co, float delay) {
    if (isEmptyAnim || !_eraseMap || !_eraseMap->IsAreaInside(co)) return;
    auto flash = [](EffectObject fx) { fx->Get<VEraseCellFlash>()->Flash(); };
    FxWithDuration({.name = "fx_cell_flash", .co = co, .duration = 1, .delay = delay, .onBegin = flash, .scale = 1.1f});
}

void VPredefinedAnim::FlashElementGround(const Element& element, float delay) {
    for (VCoordinate co : element.GetCoordinates()) FlashCellGround(co, delay);
}

// The flash covers all cells of the top element, so it can reach beyond co.
void VPredefinedAnim::FlashTop(VCoordinate co) {
    if (const Element* top = _eraseMap->GetTopElement(co))
        FlashElementGround(*top);
    else
        FlashCellGround(co);
}

Vector2 VPredefinedAnim::MiddleOfTop(VCoordinate co) const {
    const Element* top = _eraseMap->GetTopElement(co);
    // An element of several cells has its middle away from its coordinate, so width and height go
    // into the sum. An empty cell answers its own place.
    return top ? VEraseMapBoard::Coordinate2Pos(top->coordinate, top->width, top->height) : co.ToMapPosition();
}

// ---- views ----
Ref<VEraseElementView> VPredefinedAnim::CreateElementView(Element& e) {
    if (isEmptyAnim || !e.currentCell) return nullptr;
    const Ref<VEraseElementView> view = _mapBoard->CreateElement(&e);
    if (!view) return nullptr;
    view->SetVisiable(true);
    const bool isFalling = e.dropInfo.hasMove() && e.dropInfo.currentMove().triggered;
    // A view made during a fall starts where the drop has the element. At its coordinate it would
    // be seen to jump.
    view->SetPosition(isFalling ? e.dropInfo.position : e.coordinate.ToMapPosition());
    return view;
}

void VPredefinedAnim::ReleaseElementView(Element& e) {
    if (!isEmptyAnim && e.view) e.view->Release(true);
}

Ref<VEraseElementView> VPredefinedAnim::ReplaceView(Element& old, Element& made, const std::string& clip) {
    // The old view goes even when no new one can be made, and the answer is then null.
    ReleaseElementView(old);
    const Ref<VEraseElementView> view = CreateElementView(made);
    if (view && !clip.empty()) view->PlayAnimation(clip);
    return view;
}

VEraseElement& VPredefinedAnim::Proxy(VElementName name, VCoordinate co) {
    Element& proxy = *_eraseMap->factory.Create(name);
    proxy.SetCoordinate(co);
    return proxy;
}

EraseAnims VPredefinedAnim::PlayElementAnimation(Element& e, const std::string& animName) {
    if (isEmptyAnim || !e.view) return {};
    return AtStart([&e, animName] {
        // The view is tested again because the step runs later, and the view may have been
        // released since the list was built.
        if (e.view) e.view->PlayAnimation(animName);
    });
}

// Answers the seconds of the lowest element's clip, whatever the others take.
float VPredefinedAnim::PlayAnimToAllUnderLayer(Element& top, const std::string& animName) {
    float length = top.view ? top.view->PlayAnimation(animName) : 0;
    if (const VEraseCell* cell = _eraseMap->GetCell(top.coordinate)) {
        ForEachShownFrom(top.layer, *cell, [&](Element& under) {
            // The top has played already, so its layer is skipped. Each further element overwrites
            // the length: with 0.5 seconds for the top and 0.3 for the one below, the answer is
            // 0.3.
            if (under.layer != top.layer) length = under.view->PlayAnimation(animName);
        });
    }
    return length;
}

float VPredefinedAnim::PlayConfigured(Element& e, const VElementCfgItem& config, const std::string& clip) {
    if (clip.empty() || !e.view) return 0;
    return config.anim_pass ? PlayAnimToAllUnderLayer(e, clip) : e.view->PlayAnimation(clip);
}

// ---- erasing and changing ----
void VPredefinedAnim::ShowEraseEffect(const VElementCfgItem& config, const Element& e) {
    ShowFx(config.erase_fx, e.coordinate);
    PlayAudio(config.erase_sound);
}

void VPredefinedAnim::CountInPlace(const Element& e) {
    const VLvTarget target = VTargetHelper::GetTarget(e.name);
    if (_runtimeData->goal.HasTarget(target)) IncreaseTargetDisplay(target);
}

void VPredefinedAnim::AppendCommonErase(Element& e, Sequence& sequence) {
    // The view is looked for while the sequence is built. Without one there is no shrinking, but
    // the release step is added all the same.
    if (e.view) sequence.Append(Tween::Scale(RootOf(e), 0, 0.3f).Ease(Ease::InBack, 3));
    sequence.Call(_mapBoard, [this, &e] { ReleaseElementView(e); });
}

static Sequence& AppendSwell(Sequence& sequence, const VEraseElement& e) {
    return e.view ? sequence.Append(Tween::Scale(BodyOf(e), {1.15f, 1.15f, 1}, 0.15f).Ease(Ease::OutSine)) : sequence;
}

// The element stays for `delay` after its effect. A flight begins at once.
EraseAnims VPredefinedAnim::EraseWithFx(Element& e, const std::string& fxName, const std::string& soundName,
                                        float delay) {
    if (isEmptyAnim) return {};
    // A flight takes the place of everything below: no swell, effect or sound, and no
    // CountInPlace, so that the element is not counted twice.
    if (EraseAnims flight = FlyIfCounted(e, {}); !flight.empty()) return flight;
    Sequence sequence;
    AppendSwell(sequence, e).Call(_mapBoard, [this, &e, fxName, soundName] {
        PlayAudio(soundName);
        CountInPlace(e);
        ShowFx(fxName, e.coordinate);
    });
    // With a view the swell takes 0.15 seconds first, so a delay of 0.2 releases the view after
    // 0.35.
    return Timed(sequence.Append(After(delay, [this, &e] { ReleaseElementView(e); })));
}

EraseAnims VPredefinedAnim::EraseElement(Element& e, float delay) {
    if (isEmptyAnim) return {};
    if (EraseAnims flight = FlyIfCounted(e, {.delay = delay}); !flight.empty()) return flight;
    Sequence sequence;
    return Timed(AppendSwell(sequence.Wait(delay), e).Call(_mapBoard, [this, &e] {
        if (e.view) ShowEraseEffect(ConfigOf(e), e);
        ReleaseElementView(e);
    }));
}

// An element that is hit before its view was made has none, and counts all the same.
EraseAnims VPredefinedAnim::EraseWithCfg(Element& e, float delay) {
    if (isEmptyAnim) return {};
    if (EraseAnims flight = FlyIfCounted(e, {.delay = delay}); !flight.empty()) return flight;
    // The count follows the tween, which does not wait for the clip. With a delay of 0.1, an
    // erase_delay of 0.2 and a clip of 0.5, the goal counts at 0.3 seconds and the view goes at
    // 0.8.
    return Timed(EraseElementTween(e, delay).Then(_mapBoard, [this, &e] { CountInPlace(e); }));
}

Tween VPredefinedAnim::EraseElementTween(Element& e, float delay) {
    // Both later steps hold this by reference, so the entry must outlive the tween.
    const VElementCfgItem& config = ConfigOf(e);
    auto vanish = [this, &e, &config] {
        if (!e.view) return;
        float length = PlayConfigured(e, config, config.erase_anim);
        if (config.erase_fade) {
            // A fade without a clip would have no time to be seen. With 0.3 the alpha change takes
            // 0.6 * 0.3 = 0.18 seconds, and the release below waits the full 0.3.
            if (length == 0) length = 0.3f;
            e.view->DoAlpha(1, 0.2f, 0.6f * length);
        }
        player()->DelayCall(length, [this, &e] { ReleaseElementView(e); });
    };
    Sequence sequence = After(delay, [this, &e, &config] {
        if (e.view) ShowEraseEffect(config, e);
    });
    return sequence.Append(After(config.erase_delay, vanish));
}

EraseAnims VPredefinedAnim::FlyTargetAndEraseWithFx(Element& e, float eraseDelay) {
    if (isEmptyAnim) return {};
    Sequence sequence = After(0, [this, &e] {
        ShowEraseEffect(ConfigOf(e), e);
        PlayConfigured(e, ConfigOf(e), ConfigOf(e).erase_anim);
    });
    sequence.Append(After(eraseDelay, [this, &e] { ReleaseElementView(e); }));
    // The flight and the erase run side by side. The sequence releases the view after eraseDelay,
    // so the flight is told to leave it alone.
    return FlyIfCounted(e, {.removeOldView = false}) + Timed(sequence);
}

EraseAnims VPredefinedAnim::ModifyWithCfg(Element& old, Element& made, float delay) {
    if (isEmptyAnim) return {};
    return Timed(ModifyElementTween(old, made, delay, ConfigOf(old)));
}

Tween VPredefinedAnim::ModifyElementTween(Element& old, Element& made, float logicDelay,
                                          const VElementCfgItem& oldElementCfg) {
    // The steps copy the configuration, so the caller's object need not last. It is the old
    // element's, yet its clip plays on the new view, which is the one on the board by then.
    auto replace = [this, &old, &made, oldElementCfg] {
        ReplaceView(old, made);
        PlayConfigured(made, oldElementCfg, oldElementCfg.erase_anim);
    };
    return After(logicDelay, [this, &made, oldElementCfg] {
        // With a logicDelay of 0.2 and an erase_delay of 0.1 the effect shows at 0.2 seconds and
        // the views change at 0.3.
        ShowEraseEffect(oldElementCfg, made);
    }).Append(After(oldElementCfg.erase_delay, replace));
}

EraseAnims VPredefinedAnim::ModifyDirectly(Element& old, Element& made, float delay) {
    if (isEmptyAnim) return {};
    return Timed(After(delay, [this, &old, &made] { ReplaceView(old, made); }));
}

void VPredefinedAnim::RemoveByLogic(Element& e) {
    // Elements of other groups are left as they are.
    if (!isEmptyAnim && e.group == VElementGroup::COLLECTION) _mapBoard->dropDriver()->AddWaitingCollection(e);
}
}  // namespace VMatch3
