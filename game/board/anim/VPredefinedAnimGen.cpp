// What comes onto the board, what boosters and the bonus put there, and shuffles.
#include "game/activities/streak/VGameConstantWinBaseDialog.h"
#include "game/board/anim/Catalogue.h"
#include "game/board/views/VEraseFlyElement.h"
#include "game/level/VEraseManager.h"
#include "game/level/hud/MovesDisplay.h"
#include "game/level/hud/VEraseGameDialog.h"
#include "game/runtime/VRandom.h"

namespace VMatch3 {
using namespace Catalogue;

// Not the shared generator: what is shown must not change the course of a game.
static float AnyBetween(float least, float most) {
    return Lerp(least, most, static_cast<float>(VRandom::NextDouble()));
}

// ---- new elements ----
EraseAnims VPredefinedAnim::DropGen(Element& e, float /*delay*/) {
    // An element that has a view already, or that lies in no cell, is passed over, so a second
    // call does not make a second view.
    if (isEmptyAnim || e.view || !e.currentCell) return {};
    if (auto view = _mapBoard->CreateElement(&e)) view->SetAlpha(0);  // the drop driver fades it in
    return {};
}

// The view is made at once even when a delay is given, and is only hidden until the delay is over.
// Without a delay it stays visible and the caller gets nothing to wait for.
EraseAnims VPredefinedAnim::SimpleGen(Element& e, float delay) {
    const Ref<VEraseElementView> view = CreateElementView(e);
    if (!view || delay <= 1e-6f) return {};
    view->SetVisiable(false);
    // The cell is asked for when the wait is over, not now: an element that has left its cell in
    // the meantime stays hidden.
    return Timed(Sequence().Wait(delay).Call(BodyOf(e), [&e] { e.view->SetVisiable(e.currentCell != nullptr); }));
}

EraseAnims VPredefinedAnim::GenJam(Element& e, float /*delay*/) {
    if (isEmptyAnim) return {};
    const float duration = SecondsOf(Timing().JAM_GEN_SEG);
    Sequence sequence = After(0, [this, &e, duration] {
        IncreaseTargetDisplay(VLvTarget::JAM);  // its goal is to spread it
        PlayAudio("m_carpet");
        // About half of the patches are turned by a quarter, the others stay upright.
        auto turn = [](EffectObject fx) { fx->rotation.z = AnyBetween(0, 1) > 0.5f ? 90 : 0; };
        FxWithDuration({.name = "fx_jam", .co = e.coordinate, .duration = duration, .onBegin = turn});
    });
    // The view comes while the effect still has a quarter of its time to run: with an effect of 1
    // s it is made at 0.75 s.
    return Timed(sequence.Append(After(0.75f * duration, [this, &e] { CreateElementView(e); })));
}

// ---- boxes that throw their content ----
struct VPredefinedAnim::Throw {
    std::string sound, fx;
    // The first runs when the flight ends, the second when the effect itself ends, 0.05 s later.
    Action arrive, finish;
};

EraseAnims VPredefinedAnim::ThrowContent(Element& box, VCoordinate co, VElementName gen, unsigned flightSegs,
                                         const Throw& look) {
    const float duration = SecondsOf(flightSegs), flyTime = duration - 0.05f;
    // 30 segments give a height of 256, and 15 give 128.
    const float height = static_cast<float>(flightSegs) / 30 * 256;  // a longer flight rises higher
    auto begin = [=, this](EffectObject fx) {
        const Ref<VEraseFlyElement> content = fx->Get<VEraseFlyElement>();
        content->SetElement(Proxy(gen, co));
        content->FlyUpWithDuration(flyTime, height, 1);
        // The flown copy is hidden as soon as it lands, and does not wait for the effect to end.
        // The effect may be gone by then, hence the check.
        DOLocalMove(fx, co.ToMapPosition(), flyTime).Then(_mapBoard, [=] {
            look.arrive();
            if (fx) fx->SetActive(false);
        });
        PlayAudio("m_drop_jump");
    };
    // The lambdas keep their own copy of look, because the callers pass a temporary that is gone
    // before the content lands. The box is held by reference and must still exist when this step
    // runs.
    return AtStart([=, this, &box] {
        ReleaseElementView(box);
        PlayAudio(look.sound);
        ShowFx(look.fx, box.coordinate, 1);
        FxWithDuration({"fx_fly_target", box.coordinate, duration, 0, begin, [look](EffectObject) { look.finish(); }});
    });
}

EraseAnims VPredefinedAnim::CollectionGen(Element& e, VCoordinate co, VElementName gen, unsigned flightSegs) {
    if (isEmptyAnim) return {};
    auto finish = [this, co] {
        ShowFx("FX_tishi", co);
        PlayAudio("m_drop_landing");
    };
    return ThrowContent(e, co, gen, flightSegs,
                        {"m_drop_basket", "FX_collection_gen", [this, co] { PlayElementTap(co); }, finish});
}

EraseAnims VPredefinedAnim::GiftBox(Element& e, VCoordinate co, VElementName gen, unsigned flightSegs) {
    if (isEmptyAnim) return {};
    auto arrive = [this, co, gen] {
        // The cell is looked up at the landing, since the board may have changed during the
        // flight. If another element lies on top by then, no clip is played.
        const Element* top = _eraseMap->GetTopElement(co);
        if (top && top->name == gen && top->view) top->view->PlayAnimation("item_change");
    };
    return ThrowContent(e, co, gen, flightSegs, {"m_gift_box", "FX_gift_1", arrive, [] { PlayAudio("m_combine"); }});
}

// ---- boosters ----
EraseAnims VPredefinedAnim::Hammer(VCoordinate co, float duration) {
    if (isEmptyAnim) return {};
    // For a duration of 1 s the effect lasts 1.5 s, and the sound comes at 0.8 s.
    Sequence sequence = After(0, [=, this] { ShowFx("fx_chuizi", co, duration + 0.5f); });
    return Timed(sequence.Append(After(0.8f * duration, [] { PlayAudio("m_one_erase"); })));
}

// The result is the new view, or null if there is none, so a caller that wants to animate the view
// has to check it first.
Ref<VEraseElementView> VPredefinedAnim::PutSpecial(Element& old, Element& made, const std::string& fxName,
                                                   const std::string& clip) {
    PlayAudio("m_booster_put");
    ShowFx(fxName, made.coordinate);
    return ReplaceView(old, made, clip);
}

EraseAnims VPredefinedAnim::ModifyBooster(Element& old, Element& made, float delay) {
    if (isEmptyAnim) return {};
    return Timed(After(delay, [this, &old, &made] {
        if (!PutSpecial(old, made, "FX_liansheng_appear", "")) return;
        // The scale must be zero before the tween starts, so that the piece grows out of nothing.
        // OutBack carries it past full size and then back to 1.
        made.view->object->scale = {};
        Tween::Scale(BodyOf(made), 1, 0.4f).Ease(Ease::OutBack, 3);
    }));
}

// Without an icon in the win streak's dialog only the flight is left out.
EraseAnims VPredefinedAnim::ConstantWinBoosterReplace(Element& old, Element& made, float delay) {
    if (isEmptyAnim) return {};
    const Ref<VGameConstantWinBaseDialog> dialog = VGameConstantWinBaseDialog::Instance();
    const Ref<SceneObject> icon = dialog ? dialog->GetBoosterTransform(made.coordinate) : nullptr;
    Sequence sequence;
    sequence.Wait(delay);
    if (icon) {
        const float flyTime = Timing().CONSTANT_WIN_BOOSTER_FLY;
        const Vector3 end = _mapBoard->Coordinate2WordPos(made.coordinate);
        // This has to come before the size is worked out, because WorldScale below also contains
        // the icon's own scale.
        icon->scale = {1, 1, 1};
        // The icon shall end at 0.8 of the piece's size on screen. With a piece at 1.2 and an icon
        // at 2 this gives 0.8 * 1.2 / 2 = 0.48.
        const float size = 0.8f * (old.view ? old.view->object->WorldScale().x : 1.2f) / icon->WorldScale().x;
        // The handle has the icon's x and the target's y, so the icon first moves up or down and
        // then swings in sideways.
        sequence.Append(DoBezier(icon, {icon->WorldPosition().x, end.y}, end, flyTime, Space::World))
            .Join(Tween::Scale(icon, {size, size, 1}, flyTime))
            .Wait(0.05f);
    }
    // This step runs with or without an icon; without one it follows the delay directly.
    return Timed(sequence.Call(_mapBoard, [this, &old, &made, icon, dialog] {
        if (icon) icon->SetActive(false);
        PutSpecial(old, made, "FX_liansheng_appear", "item_change");
        if (dialog) dialog->CloseConstantWinDialog();
    }));
}

// A move that is left flies from its label to a piece.
EraseAnims VPredefinedAnim::BonusModeTurnSpecial(Element& old, Element& made, float delay) {
    if (isEmptyAnim) return {};
    const Vector3 end = made.coordinate.ToMapPosition();
    // Without the game UI the start equals the end. The flight time is then zero, and the piece is
    // replaced as soon as the delay is over.
    const Vector3 start = _gameUI ? _mapBoard->World2Local(_gameUI->Moves()->GetMoveOrTimeLabelPosition()) : end;
    // From (0, 1000) to (400, 0) the handle is (200, 300): half the way across, but 0.7 of the way
    // in height.
    const Vector3 handle{(start.x + end.x) / 2, Lerp(start.y, end.y, 0.7f)};
    // The speed is 1000 units a second, so 500 units take 0.5 s; from 1000 units on the time stays
    // at 1 s.
    const float flyTime = std::min(1.f, (end - start).Length() / 1000);
    auto fly = [=](EffectObject trail) {
        trail->position = start;
        const Ref<SceneObject> head = trail->Find("head");
        // The end of a flight switches the head off, so it is switched on here in case the object
        // is used again. The effect outlives the flight by 1 s, which lets the trail fade without
        // its head.
        head->SetActive(true);
        Tween::Along(trail, Path::CatmullRom, {handle, end}, flyTime).Ease(Ease::InSine).Then(trail.Part(head), [head] {
            head->SetActive(false);
        });
    };
    Sequence sequence = After(delay, [=, this] {
        PlayAudio("m_steps_return");
        FxWithDuration({.name = "FX_jiesuan_tuowei", .duration = flyTime + 1, .onBegin = fly});
    });
    // This wait follows the delay of the first step, so the piece is replaced just when the trail
    // arrives.
    return Timed(sequence.Append(
        After(flyTime, [this, &old, &made] { PutSpecial(old, made, "fx_tihuan_baozha", "item_change"); })));
}

// ---- shuffles ----
namespace {
struct Swirl {  // the pieces start at different times, and all end together
    // It must stay the first field, as the two below are computed from it. What is added to the
    // wait is taken from the duration, so their sum is the same for each piece.
    // Shuff_Animation_Seg has to be larger than the greatest value drawn here.
    uint32_t late = static_cast<uint32_t>(VRandom::NextRandom(5, 20));
    float wait = SecondsOf(Timing().Shuff_Animation_Waite_Seg + late);
    float duration = SecondsOf(Timing().Shuff_Animation_Seg - late);
};
}  // namespace

// The view swings just past the middle of the board, so that one that stands there moves too.
Tween VPredefinedAnim::SwirlTo(VEraseElementView& view, VCoordinate to, float duration) const {
    const engine::Target place = view.Steer();
    const Vector2 center = _mapBoard->GetMapAreaCenter() + Vector2{2, 2};
    const Vector2 out = Vector2(view.object->position) - center;
    // The way out from the centre is combined with the same way turned by 90 degrees. For a piece
    // 100 to the right of the centre the handle lies 50 to the right and 50 up, which starts the
    // spin.
    const Vector2 handle = center + (out + Vector2{-out.y, out.x}) * 0.5f;
    return DoBezier(place, handle, center, to.ToMapPosition(), duration, Space::Self).Ease(Ease::OutBack, 0.8f);
}

EraseAnims VPredefinedAnim::Shuffle(VCoordinate co, bool isBooster) {
    const VEraseCell* cell = isEmptyAnim ? nullptr : _eraseMap->GetCell(co);
    if (!cell) return {};
    // One draw serves the whole cell, so its layers move together.
    const Swirl swirl;
    const float closeTime = AnyBetween(1.1f, 1.3f);
    Sequence sequence;
    ForEachShownFrom(VElementLayer::SPIDER_NET, *cell, [&](Element& e) {
        if (isBooster) {
            // Insert places each layer at the same absolute time; Append would let them move one
            // after another.
            sequence.Insert(swirl.wait, SwirlTo(*e.view, co, swirl.duration));
            return;
        }
        auto close = [&e] { e.view->PlayAnimation("change_close", VEraseElementView::StateChange); };
        // The view jumps to its new cell between closing and opening, and the coordinate is read
        // only then. With a closeTime of 1.2 it opens at 1.7 s.
        auto open = [&e] {
            e.view->SetPosition(e.coordinate);
            e.view->PlayAnimation("change_open", VEraseElementView::StateChange);
        };
        sequence.Insert(closeTime, Sequence().Call(BodyOf(e), close).Wait(0.5f).Call(BodyOf(e), open));
    });
    return Timed(sequence);
}

// The change happens in the thick of the swirl, where nobody sees it.
EraseAnims VPredefinedAnim::ShuffleReplace(Element& from, Element& to) {
    if (isEmptyAnim) return {};
    const Swirl swirl;
    Sequence sequence;
    if (from.view) sequence.Insert(swirl.wait, SwirlTo(*from.view, to.coordinate, swirl.duration));
    auto handOver = [this, &from, &to] {
        const Ref<VEraseElementView> view = from.view;
        // The old view can be taken over only if both elements use the same template; otherwise a
        // new one replaces it.
        if (!view || view->templateName != VEraseManager::GetElementTemplate(to)) {
            ReplaceView(from, to);
            return;
        }
        // The old element must let go of the view first, so that a later release of that element
        // cannot take away the view the new one now owns.
        from.view = nullptr;
        from.isViewReleased = true;
        to.IsMainPageElement = from.IsMainPageElement;
        view->InitElement(to);
        view->object->name = NameOf(to.name);
        to.view = view;
    };
    // With a wait of 1 s and a swirl of 2 s the change comes at 1.4 s. It also runs when there was
    // no view to swirl.
    return Timed(sequence.Insert(swirl.wait + 0.2f * swirl.duration, After(0, handOver)));
}

EraseAnims VPredefinedAnim::ShuffleFx(bool isBooster) {
    if (isEmptyAnim) return {};
    PlayAudio(isBooster ? "m_shuffle" : "m_cantmove");
    // The effect lasts as long as the wait and the duration of a Swirl together, so it ends with
    // the pieces.
    ShowFxAt(isBooster ? "fx_ui_dj_A" : "fx_ui_chongpai", _mapBoard->GetMapAreaCenter(),
             SecondsOf(Timing().Shuff_Animation_Seg + Timing().Shuff_Animation_Waite_Seg));
    return {};
}
}  // namespace VMatch3
