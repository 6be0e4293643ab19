/*
 * Builds a covered area out of tiles and up to two counters, and plays its hits and its end.
 * Create makes the object and calls Init, which copies the area's data, places the object, lays
 * the tiles and fills the counters. Two counts run side by side: the copied area holds the real
 * progress, while each counter's `shown` falls only in PlayTargetCollect. SlotOf picks the counter
 * by `shown`, so that aiming a flight and landing it follow what the player sees.
 * PlayEraseAnimation ends the view's life.
 */
#include "game/board/views/VEraseDecorationAreaView.h"

#include "game/board/VEraseElementPool.h"
#include "game/board/VEraseMapBoard.h"
#include "game/level/VEraseManager.h"
#include "game/match3/model/VEraseDefine.h"
#include "game/tables/defs/VTableM3Goal.h"

namespace VMatch3 {
TYPE_NAME(VEraseDecorationAreaView, "VEraseDecorationAreaView");

Ref<VEraseDecorationAreaView> VEraseDecorationAreaView::Create(const DecorationArea& area,
                                                               const Ref<SceneObject>& root) {
    auto view =
        Instantiate<VEraseDecorationAreaView>(VEraseElementPool::ELEMENT_PATH + std::string("DecorationArea"), root);
    view->Init(area);
    return view;
}

// Sets `scale` on every path: it is 1 unless the goal table has a row for the target.
std::string VEraseDecorationAreaView::GetSprite(VDecorationAreaTarget target, float& scale) {
    using enum VDecorationAreaTarget;
    scale = 1;
    switch (target) {
        case ANY_SPECIAL: return VEraseManager::GetElementSprite("AnySpecial_Target");
        case ENERGYBOMB: return VEraseManager::GetElementSprite("EnergyBomb_Target");
        case COLOR_BOX: return VEraseManager::GetElementSprite("ColorBox_Target");
        case STONE: return VEraseManager::GetElementResource(VElementName::STONE_L1);
        case CIRRUS: return VEraseManager::GetElementResource(VElementName::CIRRUS_L1);
        case HANOI: return VEraseManager::GetElementResource(VElementName::HANOI_L1);
        // Jelly and nets are shown at their thickest.
        case JELLY: return VEraseManager::GetElementResource(VElementName::JELLY_L3);
        case SPIDER_NET: return VEraseManager::GetElementResource(VElementName::SPIDER_NET_L3);
        default: break;
    }
    // These targets share their names with elements. An element of that name must exist, because
    // value() has no fallback; the goal lookup below falls back to NULL_.
    if (VEraseDefine::IsSpecialBoosterTargetOfDecorationArea(target))
        return VEraseManager::GetElementResource(ParseEnum<VElementName>(NameOf(target)).value());
    const VLvTarget goal = ParseEnum<VLvTarget>(NameOf(target)).value_or(VLvTarget::NULL_);
    if (auto row = VTableManager::GetM3GoalByID(goal)) scale = row->Scale;
    return VEraseManager::GetTargetResource(goal);
}

// ---- building ----
constexpr size_t middleTile = 8;  // which has no frame

// The number in the names of the pictures m3_area_* and m3_area_frame_*.
static size_t TileIndex(VCoordinate cell, int width, int height) {
    const bool isBottom = cell.y == 0, isTop = cell.y == height - 1;
    if (cell.x == 0) return isBottom ? 1 : isTop ? 0 : 4;
    if (cell.x == width - 1) return isTop ? 2 : isBottom ? 3 : 7;
    return isBottom ? 6 : isTop ? 5 : middleTile;
}

void VEraseDecorationAreaView::Init(const DecorationArea& decorationArea) {
    // The view counts in its own copy, so IncreaseTarget does not touch the area that was passed
    // in.
    _decorationArea = decorationArea.Clone();
    const DecorationArea& area = _decorationArea;
    // This must come before the tiles, since AddTile subtracts this position to place them within
    // the object.
    object->position = VEraseMapBoard::Coordinate2Pos(area.leftBottom, area.width, area.height);
    for (VCoordinate cell : VMapArea(0, 0, area.width, area.height).Columns()) AddTile(cell);
    InitTarget(counters[0], area.targets[0]);
    // A second target that needs nothing is no target: the first counter then moves to the origin
    // of its parent and the second is hidden.
    if (area.targets[1].needCount >= 1) return InitTarget(counters[1], area.targets[1]);
    counters[0].holder->Parent()->position = {};
    counters[1].holder->Parent()->SetActive(false);
}

void VEraseDecorationAreaView::AddTile(VCoordinate cell) {
    const DecorationArea& area = _decorationArea;
    const Vector2 position = (area.leftBottom + cell).ToMapPosition() - Vector2(object->position);
    const size_t index = TileIndex(cell, area.width, area.height);
    auto lay = [&](const Ref<SceneObject>& parent, const std::string& sprite, int order) {
        auto tile = SceneObject::Make(std::to_string(index), parent)->Add<SpriteRenderer>();
        tile->object->position = position;
        tile->sprite = sprite;
        tile->size = {CELL_SIZE + 1, CELL_SIZE + 1};  // without seams
        tile->sortingLayer = SortingLayer::Element;
        tile->order = order;
    };
    lay(areaRoot, Format("m3_area_{0}", index), 1000);
    if (index != middleTile) lay(frameRoot, Format("m3_area_frame_{0}", index), 1001);

    const bool isAtSide = cell.x == 0 || cell.x == area.width - 1;
    // Side decorations stand in each row but the top one, so an area 3 wide and 3 high gets four:
    // two on the left, two on the right.
    if (!isAtSide || cell.y == area.height - 1) return;
    const Ref<SceneObject> decoration =
        Clone(cell.x == 0 ? otherChildTemplateLeft : otherChildTemplateRight, otherRoot);
    decoration->position = position;
    decoration->SetActive(true);
}

void VEraseDecorationAreaView::InitTarget(Counter& counter, const DecorationAreaTarget& target) {
    float scale = 1;
    counter.icon->sprite = GetSprite(target.name, scale);
    counter.icon->size = counter.icon->size * scale;
    // An area that needs 5 and already has 2 starts at 3.
    counter.shown = target.needCount - target.count;
    counter.label->text = std::to_string(counter.shown);
}

// ---- counting ----
int VEraseDecorationAreaView::SlotOf(VDecorationAreaTarget target) const {
    auto isAsked = [&](size_t slot) { return _decorationArea.targets[slot].name == target; };
    if (isAsked(0) && (counters[0].shown > 0 || !isAsked(1))) return 0;
    return isAsked(1) ? 1 : -1;
}

Ref<SceneObject> VEraseDecorationAreaView::GetTargetTransform(VDecorationAreaTarget target) const {
    const int slot = SlotOf(target);
    return slot < 0 ? nullptr : counters[static_cast<size_t>(slot)].icon->object;
}

void VEraseDecorationAreaView::PlayTargetCollect(VDecorationAreaTarget target) {
    const int slot = SlotOf(target);
    if (slot < 0) return;
    Counter& counter = counters[static_cast<size_t>(slot)];
    counter.holder->GetOrAdd<Animation>()->Play("DecorationArea_hit");
    counter.fx->Play();
    DecreaseTargetShowCount(counter);
}

void VEraseDecorationAreaView::DecreaseTargetShowCount(Counter& counter) {
    // Stays at zero when more arrive than were asked for. At zero the check mark takes the place
    // of the number.
    counter.shown = std::max(0, counter.shown - 1);
    counter.label->text = std::to_string(counter.shown);
    counter.labelRoot->SetActive(counter.shown > 0);
    counter.check->SetActive(counter.shown == 0);
}

void VEraseDecorationAreaView::PlayClickAnimation() {
    for (Counter& counter : counters) counter.holder->GetOrAdd<Animation>()->Play("DecorationArea_hit");
}

void VEraseDecorationAreaView::PlayEraseAnimation() {
    // The exchange answers the old flag, so only the first call goes on; a second one would start
    // another fade and another Destroy.
    if (std::exchange(_isErased, true)) return;
    PlayAnimation("DecorationArea_eliminate");
    for (auto& clips : otherRoot->GetBelow<Animation>()) clips->Play();
    // The two fades run together, so the object is destroyed 0.5 + 0.6 + 1.5 = 2.6 seconds after
    // the call.
    Sequence()
        .Wait(0.5f)
        .Append(Tween::Alpha(areaRoot, 0, 0.6f))
        .Join(Tween::Alpha(frameRoot, 0, 0.6f))
        .Wait(1.5f)
        .Then(this, [this] { Destroy(object); });
}
}  // namespace VMatch3
