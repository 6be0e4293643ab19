// The rules have counted an element already; its flight only delays what the player sees.
#include "game/board/anim/Catalogue.h"
#include "game/board/views/VEraseDecorationAreaView.h"
#include "game/board/views/VEraseFlyElement.h"
#include "game/level/VEraseManager.h"
#include "game/level/hud/GoalsDisplay.h"
#include "game/level/hud/MovesDisplay.h"
#include "game/level/hud/VEraseGameDialog.h"
#include "game/match3/game/VEraseRuntimeData.h"
#include "game/resources/VResourceManager.h"

namespace VMatch3 {
using namespace Catalogue;

constexpr float swaySeconds = 0.75f;

static float FlyTimeOver(float distance) { return std::clamp(distance / 2000, 0.7f, 1.1f); }

// Plain pieces leave at once; the others show themselves first.
static bool Sways(const VEraseElement& e) { return e.group != VElementGroup::NORMAL && e.group != VElementGroup::COIN; }

// ---- counters ----
bool VPredefinedAnim::NeedFlyTarget(VElementName name) const {
    const VLvTarget target = VTargetHelper::GetTarget(name);
    return VTargetHelper::TargetNeedFlyAnim(target) && _gameUI && !_gameUI->Goals()->IsTargetDisplayFinished(target);
}

bool VPredefinedAnim::IsDecorateTarget(VElementName name) const {
    return _eraseMap && _eraseMap->hasDecorationArea() &&
           VTargetHelper::GetDecorateTarget(name) != VDecorationAreaTarget::NULL_;
}

void VPredefinedAnim::IncreaseTargetDisplay(VLvTarget target) {
    Send(GameEvents::EraseIncreaseTargetDisplay::Create(target));
}
void VPredefinedAnim::SyncTargetNeedDisplay(VLvTarget target) {
    Send(GameEvents::EraseSyncTargetNeedDisplay::Create(target));
}
void VPredefinedAnim::SyncTargets(std::initializer_list<VLvTarget> targets) {
    for (VLvTarget target : targets) SyncTargetNeedDisplay(target);
}
void VPredefinedAnim::IncreaseCurrencyDisplay(Element& e) { Send(GameEvents::EraseFestivalCurrency::Create(&e)); }
void VPredefinedAnim::IncreaseBakeCakeForkDisplay(Element& e) { Send(BakeCakeEvents::eraseBakeCakeFork::Create(&e)); }
void VPredefinedAnim::IncreaseTournamentDisplay(int score) {
    Send(GameEvents::AddTournamentScoreDisplay::Create(score));
}

// ---- to the goals ----
EraseAnims VPredefinedAnim::FlyIfCounted(Element& e, const TargetFlight& flight) {
    CheckDecorateTarget(e);
    return NeedFlyTarget(e.name) ? FlyToTarget(e, flight) : EraseAnims();
}

EraseAnims VPredefinedAnim::FlyToTarget(Element& e, const TargetFlight& flight) {
    if (isEmptyAnim) return {};
    const VLvTarget target = VTargetHelper::GetTarget(e.name);
    _gameUI->Goals()->PrepareTargetCollect(target);
    const Vector3 toPos = _gameUI->Goals()->GetTargetPosition(target);
    const float distance = (toPos - _mapBoard->Coordinate2WordPos(e.coordinate)).Length();
    const float flyTime =
        flight.sprite.empty() ? FlyTimeOver(distance) + flight.addFlyTime : std::clamp(distance / 1800, 0.8f, 1.2f);
    const float animationTime = Sways(e) ? swaySeconds : 0;

    auto begin = [=, this, &e](EffectObject fx) {
        if (flight.birthPos || e.view) fx->SetWorldPosition(flight.birthPos ? *flight.birthPos : e.view->GetPosition());
        const Ref<VEraseFlyElement> copy = fx->Get<VEraseFlyElement>();
        if (copy && flight.sprite.empty()) copy->SetElement(e);
        if (copy && !flight.sprite.empty()) copy->SetElement(flight.sprite);
        if (Sways(e)) fx->GetOrAdd<Animation>()->Play("fly_target_sway_1");
        const std::string soundName = e.name == VElementName::TOWEL ? "m_towel_arrive" : "m_target_collect";
        After(animationTime, [=, this, &e] {
            LaunchToTarget(e, flight, fx, toPos, flyTime);
        }).Append(After(flyTime, [=, this] { LandOnTarget(target, soundName); }));
        if (!flight.removeOldView) return;
        if (!Sways(e)) Burst(e, 0);
        if (Sways(e)) ShowEraseEffect(ConfigOf(e), e);
        ReleaseElementView(e);
    };
    const float duration = animationTime + flyTime + 0.06f;
    return Timed(After(flight.delay, [=, this, &e] {
        FxWithDuration({.name = "fx_fly_target", .co = e.coordinate, .duration = duration, .onBegin = begin});
    }));
}

void VPredefinedAnim::LaunchToTarget(Element& e, const TargetFlight& flight, EffectObject fx, Vector3 toPos,
                                     float flyTime) {
    const Ref<VEraseFlyElement> copy = fx ? fx->Get<VEraseFlyElement>() : nullptr;
    if (!copy) return;
    const Vector3 start = fx->WorldPosition();
    const Vector3 swing{0.3f * (toPos - start).Length(), 0};
    if (flight.sprite.empty())
        DoBezier(fx, start + swing, toPos + Vector3{512, 0}, toPos, flyTime, Space::World).Ease(Ease::InSine);
    else
        DoBezier(fx, toPos + Vector3{-256, 256}, toPos, flyTime, Space::World).Ease(Ease::InSine);

    if (const auto* bear = dynamic_cast<VEraseBearElement*>(&e))
        return copy->BearFlyUpWithDuration(flyTime, bear->bearIndex(), true);
    const bool isTowel = e.name == VElementName::TOWEL;
    copy->TargetFlyUpWithDuration(flyTime, Sways(e) ? 128 : 96, !isTowel);
    if (!isTowel) return;
    Tween::Rotate(fx, {0, 0, 90}, flyTime);
    Tween::Scale(fx, 0.6f, flyTime);
}

void VPredefinedAnim::LandOnTarget(VLvTarget target, const std::string& soundName) {
    if (_gameUI) _gameUI->Goals()->PlayTargetCollect(target);
    PlayAudio(soundName);
    IncreaseTargetDisplay(target);
}

// The collectable drops out of the board, and swings round to its counter.
EraseAnims VPredefinedAnim::CollectionErase(Element& e) {
    if (isEmptyAnim) return {};
    CheckDecorateTarget(e);
    if (!NeedFlyTarget(e.name)) {
        Sequence sequence;
        AppendCommonErase(e, sequence);
        return Timed(sequence);
    }
    const VLvTarget target = VTargetHelper::GetTarget(e.name);
    _gameUI->Goals()->PrepareTargetCollect(target);
    const Vector3 toPos = _gameUI->Goals()->GetTargetPosition(target);
    constexpr float dropTime = 0.2f;
    const float flyTime = FlyTimeOver((toPos - _mapBoard->Coordinate2WordPos(e.coordinate)).Length()) + dropTime;
    auto begin = [=, this, &e](EffectObject fx) {
        if (e.view) fx->position = e.view->object->position;
        ReleaseElementView(e);
        const Ref<VEraseFlyElement> copy = fx->Get<VEraseFlyElement>();
        copy->SetElement(e);
        DoBezier(fx, fx->position + Vector3{256, -256}, fx->position + Vector3{512, 512}, _mapBoard->World2Local(toPos),
                 flyTime, Space::Self)
            .Ease(Ease::InOutSine);
        PlayAudio("m_drop_collect");
        player()->DelayCall(dropTime, [=] {
            if (fx) copy->FlyUpWithDuration(flyTime - dropTime, 500, 0.1f);
        });
    };
    FxWithDuration({.name = "fx_fly_target", .co = e.coordinate, .duration = flyTime + 0.06f, .onBegin = begin});
    return Timed(After(flyTime, [this, target] { LandOnTarget(target, "m_target_collect"); }));
}

// ---- to decoration areas ----
void VPredefinedAnim::CheckDecorateTarget(Element& e, float delay) {
    if (isEmptyAnim || !IsDecorateTarget(e.name)) return;
    for (auto& hit : _mapBoard->currentMapGrid()->CollectElementForDecorationArea(e.name))
        TweenDelay([this, from = e.coordinate, hit] { FlyToDecoration(from, hit.first, hit.second); }, delay);
}

void VPredefinedAnim::FlyToDecoration(VCoordinate from, VDecorationAreaTarget target,
                                      const Ref<VEraseDecorationAreaView>& area) {
    const Ref<SceneObject> icon = area ? area->GetTargetTransform(target) : nullptr;
    if (!icon) return;
    const Vector3 toPos = icon->WorldPosition();
    const float flyTime = FlyTimeOver((toPos - _mapBoard->Coordinate2WordPos(from)).Length());
    auto begin = [=, this](EffectObject fx) {
        if (!area) return;
        Sequence flight;
        flight.Append(DOMove(fx, toPos, flyTime)).Call(area, [=] { area->PlayTargetCollect(target); });
        if (area->IsFinished()) flight.Wait(0.3f).Call(area, [=] { area->PlayEraseAnimation(); });
        flight.Append(After(0.1f, [] { PlayAudio("m_cover_collect"); }));
    };
    FxWithDuration({.name = "fx_decorationArea", .co = from, .duration = flyTime + 0.2f, .onBegin = begin});
}

// ---- to the counters of events ----
EraseAnims VPredefinedAnim::FlyToken(Element& e, Vector3 toPos, FxCall::Step dress, Action land) {
    const float distance = (toPos - _mapBoard->Coordinate2WordPos(e.coordinate)).Length();
    const float flyTime = std::clamp(distance / 2000, 0.5f, 0.8f);
    auto begin = [=, this](EffectObject fx) {
        const Vector3 control = (fx->WorldPosition() + toPos) * 0.5f + Vector3{0, 400};
        Sequence().Append(DoBezier(fx, control, toPos, flyTime, Space::World)).Call(_mapBoard, land);
        dress(fx);
        fx->Get<VEraseFlyElement>()->FlyUpWithDuration(flyTime, 128, 1);
    };
    return Timed(After(0.3f, [=, this, co = e.coordinate] {
        FxWithDuration({.name = "fx_fly_target", .co = co, .duration = flyTime, .onBegin = begin, .scale = 0.6f});
    }));
}

EraseAnims VPredefinedAnim::FlyToCurrency(Element& e) {
    if (isEmptyAnim || !_gameUI) return {};
    auto dress = [&e](EffectObject fx) { fx->Get<VEraseFlyElement>()->SetCurrencyElement(e); };
    return FlyToken(e, _gameUI->GetFestivalCurrencyPosition(), dress, [this, &e] {
        if (_gameUI) _gameUI->PlayCurrencyCollect();
        PlayAudio("m_collect_candy");
        IncreaseCurrencyDisplay(e);
    });
}

EraseAnims VPredefinedAnim::FlyToBakeCakePot(Element& e) {
    if (isEmptyAnim || !_gameUI) return {};
    auto dress = [](EffectObject fx) { fx->Get<VEraseFlyElement>()->SetBakeCakeElement(); };
    return FlyToken(e, _gameUI->GuestsPosition(), dress, [&e] { IncreaseBakeCakeForkDisplay(e); });
}

EraseAnims VPredefinedAnim::AddTournamentScore(VElementName eleName, VCoordinate co, float delay) {
    if (isEmptyAnim || !_runtimeData->extraMapData) return {};
    const std::string counted = _runtimeData->extraMapData->tourmentElement;
    auto dress = [counted](EffectObject fx) {
        fx->FindBelow<SpriteRenderer>("Image")->sprite =
            VResourceManager::CreateSync<Sprite>("Match3/tournament/" + counted);
    };
    if (VEraseDefine::PieceNamed(counted) == eleName)
        FxWithDuration({.name = "Award_icon", .co = co, .delay = delay, .onBegin = dress});
    return {};
}

// The flight lasts the same real time however fast the level runs.
float VPredefinedAnim::AddMoveOrTime() {
    if (isEmptyAnim || !_gameUI) return 0;
    const float realSecond = VEraseManager::timeScale;
    auto begin = [this, realSecond, label = _gameUI->Moves()->GetMoveOrTimeLabelPosition()](EffectObject fx) {
        fx->SetWorldPosition({});
        Sequence flight;
        flight.Wait(0.3f).Append(DoBezier(fx, label + Vector3{400, 0}, label, 0.58f * realSecond, Space::World));
        flight.Call(_mapBoard, [this, fx] {
            if (fx) fx->SetActive(false);
            if (_gameUI) _gameUI->PlayAddMoveOrTime();
        });
    };
    FxWithDuration({.name = "fx_add_5", .co = VCoordinate::invalid, .duration = 2 * realSecond, .onBegin = begin});
    return realSecond;
}
}  // namespace VMatch3
