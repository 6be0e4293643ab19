#include "game/board/VEraseDropDriver.h"

#include "engine/core/VectorMath.h"
#include "game/board/VEraseGroundView.h"
#include "game/board/VEraseMapBoard.h"
#include "game/board/anim/VPredefinedAnim.h"
#include "game/board/views/FeatureViews.h"
#include "game/board/views/ObstacleViews.h"
#include "game/board/views/Stack.h"
#include "game/match3/engine/VSegmentConfig.h"
#include "game/match3/model/VEraseMap.h"

namespace VMatch3 {
TYPE_NAME(VEraseDropDriver, "VEraseDropDriver");

constexpr float arrivalTolerance = 1;

static void Place(VEraseElement& e, Vector2 position) {
    e.dropInfo.position = position;
    if (e.view) e.view->SetPosition(position);
}

// A spider net stays with its cell.
static void MoveElements(const VEraseCell& cell, Vector2 position) {
    ForEachFrom(VElementLayer::ROPE, cell, [&](VEraseElement& e) { Place(e, position); });
}

static void DoAlpha(const VEraseCell& cell, float from, float to, float duration) {
    ForEachShownFrom(VElementLayer::FLAP, cell, [&](VEraseElement& e) { e.view->DoAlpha(from, to, duration); });
}

void VEraseDropDriver::Init(VEraseMap& map, Ref<VEraseMapBoard> mapBoard) {
    const float tick = VSegmentConfig::SecPerSeg();
    _map = &map;
    _mapBoard = mapBoard;
    // A piece covers 15 to 170 pixels a tick, and 40 more after each second. The FALL_* settings time only the rules.
    _initSpeed = 15 / tick;
    _maxSpeed = 170 / tick;
    _acceleration = 40 / tick;
    _collectionsWaiting.clear();
}

void VEraseDropDriver::ClearAllDrop() {
    if (!_map) return;
    for (VCoordinate co : _map->Area().Columns())
        if (const VEraseCell* cell = _map->GetCell(co))
            ForEachFrom(VElementLayer::FLAP, *cell, [](VEraseElement& e) { e.dropInfo.Clear(); });
}

void VEraseDropDriver::Frame() {
    if (!_map) return;
    for (VCoordinate co : _map->Area().Columns()) {
        VEraseCell* cell = _map->GetCell(co);
        VEraseElement* leader = cell ? cell->GetDropControlElement() : nullptr;
        if (leader && leader->dropInfo.hasMove()) Fall(*cell, leader->dropInfo);
    }
    for (VEraseElement* collectable : _collectionsWaiting) FallOut(*collectable);
    std::erase_if(_collectionsWaiting, [](VEraseElement* e) { return !e->dropInfo.hasMove(); });
}

VEraseDropDriver::Stride VEraseDropDriver::Accelerate(VDropInfo& drop) const {
    const float before = std::max(_initSpeed, drop.fallingSpeed);
    drop.fallingSpeed = std::min(_maxSpeed, before + _acceleration * Clock::delta);
    return {drop.fallingSpeed, before * Clock::delta};
}

float VEraseDropDriver::CalculateTime(float speed, float distance) const {
    if (speed >= _maxSpeed) return distance / speed;
    return (std::sqrt(speed * speed + 2 * _acceleration * distance) - speed) / _acceleration;
}

VCoordinate VEraseDropDriver::EntryOf(VCoordinate co) const {
    return co + VEraseDefine::GetOppositeDirection(_map->GetCellDirection(co, true));
}

// ---- on the board ----
void VEraseDropDriver::Fall(VEraseCell& cell, VDropInfo& drop) {
    auto [speed, budget] = Accelerate(drop);
    while (drop.hasMove() && budget > 0) {
        VDropInfo::Move& move = drop.currentMove();
        if (!std::exchange(move.triggered, true)) StartMove(cell, move, speed);
        const Vector2 target = move.to.ToMapPosition();
        const float distance = (target - drop.position).Length();
        if (distance >= budget + arrivalTolerance)
            return MoveElements(cell, MoveTowards(drop.position, target, budget));
        Arrive(cell, move, speed);
        budget -= distance;
    }
}

void VEraseDropDriver::StartMove(VEraseCell& cell, const VDropInfo::Move& move, float speed) {
    const bool leaves = move.state == 1;                     // through air or a worm hole
    const VCoordinate scene = leaves ? move.from : move.to;  // where its fades and effects are seen
    const float crossing = CalculateTime(speed, CELL_SIZE);
    const bool isNew = move.dropType == VEraseDropType::GENERATE;
    const bool isFromSpecial = isNew && move.state == 1;
    MoveElements(cell, (isNew ? EntryOf(move.to) : move.from).ToMapPosition());
    switch (move.dropType) {
        case VEraseDropType::TRANS:
            if (auto hole = _mapBoard->currentMapGrid()->groundView()->GetWormHoleView(scene)) hole->PlayEffect();
            [[fallthrough]];
        case VEraseDropType::AIR:
            if (_map->IsInArea(scene)) DoAlpha(cell, leaves ? 1 : 0, leaves ? 0 : 1, crossing);
            break;
        case VEraseDropType::ENTER_SUBAREA: DoAlpha(cell, 0, 1, crossing); break;
        case VEraseDropType::GENERATE:
            if (!_map->isBigMap() || _map->IsInArea(move.to)) DoAlpha(cell, 0, 1, crossing);
            if (auto generator = isFromSpecial ? _mapBoard->GetSpecialCreator(move.to) : nullptr)
                generator->GetOrAdd<Animation>()->Play("SpecialCreator_anima");
            break;
        case VEraseDropType::NORMAL: break;
    }
    if (VEraseElement* net = _map->GetElement(scene, VElementLayer::SPIDER_NET))
        if (auto view = net->view.as<VEraseSpiderNetView>()) view->PlayElementDropAnimation();
}

// The move is a copy: finishing the last one clears the list that holds it.
void VEraseDropDriver::Arrive(VEraseCell& cell, VDropInfo::Move move, float speed) {
    const Vector2 target = move.to.ToMapPosition();
    const bool appeared = move.dropType == VEraseDropType::GENERATE || move.dropType == VEraseDropType::TRANS;
    const VCoordinate cameFrom = appeared ? EntryOf(move.to) : move.from;
    const Vector2 side = MoveTowards(Vector2{}, cameFrom.ToMapPosition() - target, 1);
    const bool lands = cell.GetDropControlElement()->dropInfo.isFinalMove();
    ForEachFrom(VElementLayer::ROPE, cell, [&](VEraseElement& e) {
        e.dropInfo.finishCurrentMove();
        Place(e, target);
        if (!lands) return;
        e.dropInfo.Clear();
        e.dropInfo.fallingSpeed = 0;
        if (e.view) e.view->DoBounce(target, side, speed, _map->IsInArea(move.to));
    });
}

// ---- collectables that the rules have taken off already ----
void VEraseDropDriver::AddWaitingCollection(VEraseElement& collectable) {
    if (collectable.dropInfo.hasMove())
        _collectionsWaiting.push_back(&collectable);
    else
        Leave(collectable);
}

void VEraseDropDriver::FallOut(VEraseElement& collectable) {
    VDropInfo& drop = collectable.dropInfo;
    float budget = Accelerate(drop).distance;
    while (drop.hasMove() && budget > 0) {
        const Vector2 target = drop.currentMove().to.ToMapPosition();
        const float distance = (target - drop.position).Length();
        if (distance >= budget + arrivalTolerance)
            return Place(collectable, MoveTowards(drop.position, target, budget));
        drop.finishCurrentMove();
        Place(collectable, target);
        budget -= distance;
    }
    if (drop.hasMove()) return;
    drop.fallingSpeed = 0;
    Leave(collectable);
}

void VEraseDropDriver::Leave(VEraseElement& collectable) {
    VPredefinedAnim& anims = *_mapBoard->prefinedAnim();
    anims.AddAnim(anims.CollectionErase(collectable));
}
}  // namespace VMatch3
