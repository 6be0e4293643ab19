// Single elements that go, and the pushes that blasts give to those around them.
#include "game/board/anim/Catalogue.h"
#include "game/board/views/ObstacleViews.h"

namespace VMatch3 {
using namespace Catalogue;

// ---- pieces ----
static std::string EraseSoundOf(const VEraseElement& e, bool isPatternMatch, int combo) {
    if (isPatternMatch && e.group == VElementGroup::NORMAL) return Format("m_combo_{0}", std::clamp(combo, 1, 7));
    return e.group == VElementGroup::BULB ? "m_bulb_disappear" : "";
}

void VPredefinedAnim::Burst(const Element& e, float delay) {
    auto juice = [color = e.color](EffectObject fx) { fx->GetOrAdd<VEraseEffect>()->TintAsPiece(color); };
    FxWithDuration({.name = "fx_erase_A", .co = e.coordinate, .duration = 1, .delay = delay, .onBegin = juice});
}

// An element that a goal counts flies there. Any other bursts, and goes as `shrink` tells.
EraseAnims VPredefinedAnim::PopAway(Element& e, float delay, Function<void(Sequence&)> shrink) {
    if (EraseAnims flight = FlyIfCounted(e, {.delay = delay}); !flight.empty()) return flight;
    Sequence sequence = After(delay, [this, &e] {
        SyncTargetNeedDisplay(VTargetHelper::GetTarget(e.name));
        Burst(e, 0.05f);
    });
    if (e.view) shrink(sequence);
    return Timed(sequence.Call(_mapBoard, [this, &e] { ReleaseElementView(e); }));
}

EraseAnims VPredefinedAnim::NormalErase(Element& e, float delay, bool isPatternMatch, int combo) {
    if (isEmptyAnim) return {};
    PlayAudio(EraseSoundOf(e, isPatternMatch, combo));
    return PopAway(e, delay, [this, &e](Sequence& sequence) { AppendCommonErase(e, sequence); });
}

EraseAnims VPredefinedAnim::BombNomralErase(Element& e, float delay, bool isPatternMatch, int combo) {
    if (isEmptyAnim) return {};
    PlayAudio(e.group == VElementGroup::COLLECTION ? "m_drop_collect" : EraseSoundOf(e, isPatternMatch, combo));
    return PopAway(e, delay, [&e](Sequence& sequence) {
        sequence.Append(Tween::Scale(RootOf(e), {1.1f, 1.1f, 1}, 0.1f).Ease(Ease::OutSine))
            .Append(Tween::Scale(RootOf(e), {0, 0, 1}, 0.25f).Ease(Ease::InSine));
    });
}

EraseAnims VPredefinedAnim::SimpleErase(Element& e, float delay) {
    if (isEmptyAnim) return {};
    return PopAway(e, delay,
                   [&e](Sequence& sequence) { sequence.Append(Tween::Scale(RootOf(e), 0, 0.3f).Ease(Ease::OutSine)); });
}

EraseAnims VPredefinedAnim::CoinErase(Element& e, bool bonusMode) {
    if (isEmptyAnim) return {};
    CheckDecorateTarget(e);
    if (!bonusMode && NeedFlyTarget(e.name)) return FlyToTarget(e);
    Sequence sequence = After(0, [this, &e, bonusMode] {
        Burst(e, 0);
        if (bonusMode) Send(GameEvents::EraseCoinExplore::Create(&e));
    });
    AppendCommonErase(e, sequence);
    return Timed(sequence);
}

EraseAnims VPredefinedAnim::NoEffectErase(Element& e, bool immediate) {
    if (isEmptyAnim) return {};
    if (immediate) {
        return Timed(After(0.05f, [this, &e] {
            CheckDecorateTarget(e);
            ReleaseElementView(e);
        }));
    }
    CheckDecorateTarget(e);
    Sequence sequence;
    AppendCommonErase(e, sequence);
    return Timed(sequence);
}

EraseAnims VPredefinedAnim::NormalModifyCollect(Element& e) {
    if (isEmptyAnim) return {};
    CheckDecorateTarget(e);
    if (NeedFlyTarget(e.name)) IncreaseTargetDisplay(VTargetHelper::GetTarget(e.name));
    return {};
}

EraseAnims VPredefinedAnim::PawErase(Element& e, unsigned delaySegs) {
    if (isEmptyAnim) return {};
    Sequence sequence = After(SecondsOf(delaySegs), [this, &e] {
        SyncTargetNeedDisplay(VTargetHelper::GetTarget(e.name));
        auto takeOver = [this, &e](EffectObject) { ReleaseElementView(e); };
        FxWithDuration({.name = "fx_yilaguan", .co = e.coordinate, .duration = 4, .onBegin = takeOver});
    });
    sequence.Append(After(SecondsOf(Timing().PAW_DELAY) - 0.05f, [this, co = e.coordinate] {
        PlayAudio("m_balloon");
        BlastBlock(co, 0);
    }));
    return FlyIfCounted(e, {}) + Timed(sequence);
}

// ---- what gives up its content bit by bit ----
EraseAnims VPredefinedAnim::RainBowErase(Element& e, int eraseColor, bool erase) {
    const Ref<VEraseRainbowCakeView> cake = isEmptyAnim ? nullptr : e.view.as<VEraseRainbowCakeView>();
    if (!cake) return {};
    Sequence sequence;
    sequence.Wait(0.04f).Call(BodyOf(e), [cake, eraseColor] {
        cake->PlayFx(eraseColor);
        cake->UpdateColor(false);
    });
    if (erase) sequence.Append(After(1.5f, [this, &e] { ReleaseElementView(e); }));
    if (erase) cake->SetEffectLayer();
    cake->PlayAniamtion(erase ? "RainbowCake_Disappear" : "RainbowCake_Trigger");
    PlayAudio(erase ? "m_towel_box_collect" : "m_towel_collect");

    Element& towel = Proxy(VElementName::TOWEL, e.coordinate);
    towel.SetCommonValue(Element::COLOR, eraseColor);
    return FlyIfCounted(towel, {.removeOldView = false, .birthPos = cake->GetTowelPostion(eraseColor)}) +
           Timed(sequence);
}

EraseAnims VPredefinedAnim::DishErase(Element& e, float /*delay*/) {
    const Ref<VEraseDishView> dish = isEmptyAnim ? nullptr : e.view.as<VEraseDishView>();
    if (!dish) return {};
    const int left = e.level();
    const Ref<SpriteRenderer> taken = dish->GetDishChild(left);
    const EraseAnims flight =
        FlyIfCounted(Proxy(VElementName::PLANT, e.coordinate),
                     {.removeOldView = false, .birthPos = taken->object->WorldPosition(), .sprite = taken->sprite});
    dish->ActiveChild(left);
    Sequence sequence;
    sequence.Call(BodyOf(e), [dish, left] {
        PlayAudio(left < 1 ? "m_chocolate_cake_done" : "m_chocolate_cake");
        dish->PlayAnimation(left < 1 ? "Dish_Disappear" : "Dish_Trigger",
                            left < 1 ? VEraseElementView::StateChange : 0);
        if (left >= 1) return;
        dish->dish->sortingLayer = SortingLayer::Effect;
        dish->dish->order = -1;
    });
    if (left < 1) sequence.Append(After(1.5f, [this, &e] { ReleaseElementView(e); }));
    return flight + Timed(sequence);
}

EraseAnims VPredefinedAnim::BreadCollect(Element& e) {
    if (isEmptyAnim) return {};
    return AtStart([this, &e] {
        const Vector3 slot = _mapBoard->Coordinate2WordPos(e.coordinate, e.width, e.height);
        const EraseAnims flight =
            FlyIfCounted(Proxy(VElementName::BREAD, e.coordinate), {.removeOldView = false, .birthPos = slot});
        AddAnim(flight);
        if (!e.view) return;
        e.view->PlayAnimation(flight.empty() ? "4_Click" : "BreadMachine_Trigger");
        if (!flight.empty()) PlayAudio("m_bread");
    });
}

// ---- a level less ----
EraseAnims VPredefinedAnim::DecreaseLayerModify(Element& old, Element& made, float duration) {
    if (isEmptyAnim) return {};
    constexpr float smallest = 0.78f;
    Sequence sequence;
    sequence.Wait(duration / 4);
    if (old.view) sequence.Join(Tween::Scale(BodyOf(old), smallest, duration / 4));
    sequence.Call(_mapBoard, [this, &old, &made, duration] {
        if (!ReplaceView(old, made)) return;
        made.view->object->scale = {smallest, smallest, smallest};
        Sequence()
            .Append(Tween::Scale(BodyOf(made), 1.08f, duration / 2))
            .Append(Tween::Scale(BodyOf(made), 1, duration / 4));
    });
    return Timed(sequence.Wait(duration * 0.75f));
}

EraseAnims VPredefinedAnim::ModifyWithFx(Element& old, Element& made, const std::string& fxName,
                                         const std::string& soundName) {
    if (isEmptyAnim) return {};
    constexpr float duration = 0.3f;
    return DecreaseLayerModify(old, made, duration) + AtStart([this, fxName, soundName, co = old.coordinate] {
        PlayAudio(soundName);
        ShowFx(fxName, co, 2, duration / 4);
    });
}

// ---- pushes ----
// The piece swings out, springs back past its place and settles.
void VPredefinedAnim::PushCellTween(VCoordinate co, Vector2 force, float pushTime, float delay, bool slant,
                                    float firstPushTimeRatio) {
    static constexpr std::array movable{VElementGroup::NORMAL, VElementGroup::COIN, VElementGroup::TIRE,
                                        VElementGroup::JAM_BAG, VElementGroup::COLLECTION};
    const VEraseCell* cell = _eraseMap->GetCell(co, false);
    const Element* e = cell ? cell->GetTopElement(VElementLayer::OBJECT) : nullptr;
    if (!e || !e->view || std::ranges::find(movable, e->group) == movable.end() || force == Vector2()) return;

    const float back = Timing().PUSH_BONUS_ATT, tilt = slant ? Timing().PUSH_ROTATE_RATIO : 0;
    const float settleTime = back * pushTime * (std::sqrt(back) + 1);
    auto swing = [root = e->view->root(), force, tilt](float part) {
        root->position = force * part;
        root->rotation.z = -root->position.x * tilt;
    };
    auto leg = [&](float from, float to, float seconds) { return Tween::Value(RootOf(*e), from, to, seconds, swing); };
    e->view->Nudge(Sequence()
                       .Wait(delay)
                       .Append(leg(0, 1, pushTime * firstPushTimeRatio).Ease(Ease::InOutSine))
                       .Append(leg(1, -back, (back + 1) * pushTime).Ease(Ease::InOutSine))
                       .Append(leg(-back, back * std::sqrt(back), settleTime).Ease(Ease::InOutSine))
                       .Append(leg(back * std::sqrt(back), 0, settleTime)));
}

// Pieces further out are pushed later and less.
void VPredefinedAnim::BombAreaPush(VCoordinate co, const AreaPush& push) {
    constexpr float furthest = 45;
    const int side = 2 * push.range + 1;
    for (VCoordinate other : VMapArea(co.x - push.range, co.y - push.range, side, side).Columns()) {
        const float cells = CellsBetween(co, other), part = cells / static_cast<float>(push.range);
        if (other == co || part >= 1) continue;
        const Vector2 away = (other.ToMapPosition() - co.ToMapPosition()) * (1 / (cells * CELL_SIZE));
        const float strength = std::min(furthest, (1 - part) * static_cast<float>(push.force));
        PushCellTween(other, away * strength, push.pushTime, push.delay + part * push.speed, true, 1);
    }
}

void VPredefinedAnim::BlastBlock(VCoordinate center, float pushDelay) {
    const VSegmentConfig& timing = Timing();
    BombAreaPush(center, {timing.PUSH_AREA_2ROCKET, timing.PUSH_FORCE_2ROCKET, timing.PUSH_SPEED_2ROCKET,
                          timing.PUSH_TIME_2ROCKET, pushDelay});
    for (VCoordinate co : VMapArea(center.x - 1, center.y - 1, 3, 3).Columns()) FlashCellGround(co);
}

// What a rocket passes is drawn back towards its start, and in towards its line.
void VPredefinedAnim::LinePushTween(VCoordinate co, VDirection dir, int len, const AreaPush& push, bool includeStart,
                                    bool includeCenter) {
    constexpr float ahead = 0.2f;  // pieces give way before the rocket reaches them
    const VCoordinate step = VCoordinate::zero + dir, across{std::abs(step.y), std::abs(step.x)};
    const Vector2 against = VEraseDefine::DirectionToVec(dir) * -1;
    const Vector2 sideways{static_cast<float>(across.x), static_cast<float>(across.y)};
    const auto force = static_cast<float>(push.force);
    for (int i = includeStart ? 0 : 1; i <= len; ++i) {
        const VCoordinate onLine = co + step * i;
        const float start = static_cast<float>(i) * push.speed + std::max(0.f, push.delay - ahead);
        if (includeCenter && i >= 1) PushCellTween(onLine, against * force, push.pushTime, start, false, 1);
        for (int j = -push.range; j <= push.range; ++j) {
            if (j == 0) continue;
            const Vector2 way = against * 0.5f + sideways * (j < 0 ? 1.f : -1.f);
            PushCellTween(onLine + across * j, way * (force * 0.5f / way.Length()), push.pushTime, start, true, 0.5f);
        }
    }
}

void VPredefinedAnim::LinePushTween(VCoordinate co, VDirection dir, int len, bool includeStart) {
    const VSegmentConfig& timing = Timing();
    const AreaPush push{timing.PUSH_AREA_HVLINE, timing.PUSH_FORCE_HVLINE, timing.PUSH_SPEED_HVLINE,
                        timing.PUSH_TIME_HVLINE, timing.PUSH_DELAY_HVLINE};
    const bool includeCenter = includeStart;  // of a rocket's two ways only the first one shakes the line itself
    LinePushTween(co, dir, len, push, includeStart, includeCenter);
}

void VPredefinedAnim::ThreeLinePushTween(VCoordinate co, VDirection dir, int len, int range, bool includeStart) {
    const VSegmentConfig& timing = Timing();
    const AreaPush push{range, timing.PUSH_FORCE_3LINE, timing.PUSH_SPEED_3LINE, timing.PUSH_TIME_3LINE,
                        timing.PUSH_DELAY_3LINE};
    LinePushTween(co, dir, len, push, includeStart, true);
}

// ---- the board's coming and going ----
EraseAnims VPredefinedAnim::Appearance(Element& e, float delay) {
    if (!e.view) return {};
    e.view->SetVisiable(true);
    if (e.group == VElementGroup::GLASS) return Timed(e.view->DoAlpha(0, 1, 1.1f));  // it does not wait for its turn
    e.view->object->scale = {};
    return Timed(Sequence()
                     .Wait(delay)
                     .Append(Tween::Scale(BodyOf(e), 1, 0.3f).Ease(Ease::OutBack, 1.7f))
                     .Join(e.view->DoAlpha(0, 1, 0.4f)));
}

// For what lies under an element: it comes once that one is there.
EraseAnims VPredefinedAnim::AppearanceForHide(Element& e, float delay) {
    const Ref<VEraseElementView> view = e.view;
    if (!view) return {};
    const bool hasParticles = !view->object->GetBelow<ParticleSystem>(true).empty();
    view->object->scale = {1, 1, 1};
    view->SetVisiable(!hasParticles);
    if (hasParticles) return Timed(Sequence().Wait(delay + 0.8f).Call(BodyOf(e), [view] { view->SetVisiable(true); }));
    return Timed(Sequence().Wait(delay + 0.4f).Append(view->DoAlpha(0, 1, 0.4f)));
}

EraseAnims VPredefinedAnim::Disappear(const Ref<VEraseElementView>& view, float duation) {
    return Timed(view->DoAlpha(view->Alpha(), 0, duation));
}
}  // namespace VMatch3
