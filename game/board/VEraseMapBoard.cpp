#include "game/board/VEraseMapBoard.h"

#include "game/board/VEraseDropDriver.h"
#include "game/board/VEraseGroundView.h"
#include "game/board/VEraseInputBoard.h"
#include "game/board/VEraseTweenExtension.h"
#include "game/board/anim/VAnimationPlayer.h"
#include "game/board/anim/VPredefinedAnim.h"
#include "game/board/views/VEraseFlyElement.h"
#include "game/level/VEraseManager.h"
#include "game/match3/model/VEraseMap.h"

namespace VMatch3 {
using namespace VEraseDefine;
using namespace VEraseTweenExtension;

constexpr float pagePitch = mapWidthInPixel + GRID_MAP_GAP;

static void PlayPageSound() { VPredefinedAnim::PlayAudio("m_multiple_page"); }

// ---- set-up ----
void VEraseMapBoard::Wake() {
    _content = object->FindBelow("content");
    _bgMaskLayer = object->FindBelow("bg_mask");
    _bgMaskLayer->SetActive(false);
    _animPlayer = object->GetOrAdd<VAnimationPlayer>();
    _dropDriver = object->GetOrAdd<VEraseDropDriver>();
    _prefinedAnim = Own<VPredefinedAnim>::Make(this);
    _input = object->GetBelow<VEraseInputBoard>(true).front();
    _mapGrids = {object->GetBelow<VEraseMapGrid>(true).front()};
}

void VEraseMapBoard::InitMap(const Maps& maps) {
    _currentPage = 0;
    _mapGrids.resize(1);
    while (_mapGrids.size() < maps.size()) _mapGrids.push_back(Clone(_mapGrids[0]));
    for (size_t page = 0; page < maps.size(); ++page) {
        _mapGrids[page]->Init(*maps[page]);
        _mapGrids[page]->object->SetActive(page == 0);
    }
    _bgMaskLayer->SetActive(maps[0]->isBigMap());
    SizeInputForPage();
    VEraseFlyElement::BeginLevel();
}

void VEraseMapBoard::FullFillMap(const Maps& maps) {
    for (size_t page = 0; page < maps.size(); ++page) _mapGrids[page]->FullFillMap(*maps[page]);
}

void VEraseMapBoard::PostInit(const Maps& maps) {
    for (size_t page = 0; page < maps.size(); ++page) _mapGrids[page]->PostInit(*maps[page]);
}

// Small boards are drawn at the scale of a usual one: only larger ones shrink.
void VEraseMapBoard::FixBoardIntoRect(const Box& worldArea) {
    auto scaleFor = [&](int columns, int rows) {
        return std::min(worldArea.w / static_cast<float>(columns), worldArea.h / static_cast<float>(rows)) / CELL_SIZE;
    };
    const Ref<VEraseMapGrid> grid = currentMapGrid();
    const Ptr<VEraseMap> map = grid->eraseMap();
    _contentScale = _defaultContentScale = scaleFor(DEFAULT_MAP_W, DEFAULT_MAP_H);
    if (map && !map->isBigMap())
        _contentScale = scaleFor(std::max(grid->width(), DEFAULT_MAP_W), std::max(grid->height(), DEFAULT_MAP_H));
    _content->scale = {_contentScale, _contentScale, _contentScale};
    _content->SetWorldPosition(worldArea.Center());
    _contentBasePos = _content->position;
    if (map && map->isBigMap()) grid->ChangeToMapAreaMask(*map, map->lastSubArea(), 0);
}

void VEraseMapBoard::SizeInput(const VMapArea& area) {
    const VEraseMap& map = *currentMapGrid()->eraseMap();
    _input->Init(map.width, map.height, map.GetMapAreaABBox(area));
}

void VEraseMapBoard::SizeInputForPage() {
    const VEraseMap& map = *currentMapGrid()->eraseMap();
    SizeInput(map.isBigMap() ? map.currentSubArea() : map.Area());
}

// ---- pages and sub-areas ----
void VEraseMapBoard::DisplayMap(Callback<> callback) {
    if (_mapGrids.size() < 2 || _currentPage != 0) return DisplayAllArea(callback);
    TourPages([this, callback] { DisplayAllArea(callback); });
}

void VEraseMapBoard::TourPages(Action then) {
    for (size_t page = 0; page < _mapGrids.size(); ++page) {
        _mapGrids[page]->object->SetActive(true);
        _mapGrids[page]->object->position = {static_cast<float>(page) * pagePitch, 0};
    }
    _isMoving = true;
    const auto pages = static_cast<float>(_mapGrids.size());
    const float seconds = VEraseManager::timeScale * pages * 0.7f;  // real ones, however fast the level runs
    const Vector2 atLastPage{_contentBasePos.x - _contentScale * (pages - 1) * pagePitch, _contentBasePos.y};
    auto end = [this, then] {
        _isMoving = false;
        SetCurrentPage(0);
        then();
    };
    Sequence()
        .Wait(1)
        .Call(this, PlayPageSound)
        .Append(DOLocalMove(_content, atLastPage, seconds))
        .Wait(0.2f)
        .Call(this, PlayPageSound)
        .Append(DOLocalMove(_content, _contentBasePos, seconds))
        .Then(this, end);
}

void VEraseMapBoard::DisplayAllArea(Callback<> callback) {
    _bgMaskLayer->SetActive(true);
    currentMapGrid()->DisplayAllArea(own([this, callback] {
        _bgMaskLayer->SetActive(false);
        callback();
    }));
}

void VEraseMapBoard::MoveToArea(const VMapArea& current, const VMapArea& next, Callback<> callback) {
    _bgMaskLayer->SetActive(true);
    currentMapGrid()->MoveToArea(current, next, own([this, next, callback] {
        SizeInput(next);
        _bgMaskLayer->SetActive(false);
        callback();
    }));
}

void VEraseMapBoard::SetCurrentPage(int page) {
    _currentPage = page;
    for (auto& grid : _mapGrids) {
        grid->object->SetActive(grid == currentMapGrid());
        grid->object->position = {};
    }
    SizeInputForPage();
}

void VEraseMapBoard::MoveToPage(int page, Callback<> callback) {
    if (page == _currentPage) return;
    currentMapGrid()->object->position = {-pagePitch, 0};
    _currentPage = page;
    currentMapGrid()->object->position = {};
    currentMapGrid()->object->SetActive(true);
    _isMoving = true;
    _content->position = _contentBasePos + Vector3{_contentScale * pagePitch, 0};
    DOLocalMove(_content, _contentBasePos, 1).Ease(Ease::OutSine).Then(this, [this, page, callback] {
        SetCurrentPage(page);
        _isMoving = false;
        callback();
    });
    PlayPageSound();
}

// ---- views ----
Ref<VEraseElementView> VEraseMapBoard::CreateElement(VEraseElement* element) {
    return currentMapGrid()->CreateElement(element, _currentPage + 1 == _mapGrids.Count());
}

Ref<VEraseBambooView> VEraseMapBoard::CreateBamboo(VCoordinate co, const VEraseMapBase& map) {
    return currentMapGrid()->CreateBamboo(co, map);
}

Ref<SceneObject> VEraseMapBoard::GetSpecialCreator(VCoordinate co) const {
    return currentMapGrid()->groundView()->GetSpecialCreator(co);
}

// ---- positions ----
Vector2 VEraseMapBoard::Coordinate2Pos(float x, float y) { return Vector2{x + 0.5f, y + 0.5f} * CELL_SIZE; }

Vector2 VEraseMapBoard::Coordinate2Pos(VCoordinate leftBottom, int width, int height) {
    return (leftBottom.ToMapPosition() + (leftBottom + VCoordinate{width - 1, height - 1}).ToMapPosition()) * 0.5f;
}

Vector3 VEraseMapBoard::Local2World(const Vector3& point) const {
    return currentMapGrid()->elementRoot()->World() * point;
}

Vector3 VEraseMapBoard::World2Local(const Vector3& point) const {
    return currentMapGrid()->elementRoot()->World().Inverse() * point;
}

bool VEraseMapBoard::IsWorldPosOnBoard(const Vector3& point) const {
    return Box::Between({}, GetMapBoardCenter() * 2).Contains(Vector2(World2Local(point)));
}

std::array<Vector3, 4> VEraseMapBoard::GetMapBoardRect() const {
    const Vector2 size = GetMapBoardCenter() * 2;
    return {Local2World({0, 0}), Local2World({0, size.y}), Local2World(size), Local2World({size.x, 0})};
}

Vector2 VEraseMapBoard::GetMapBoardCenter() const {
    return Coordinate2Pos(VCoordinate::zero, currentMapGrid()->width(), currentMapGrid()->height());
}

Vector2 VEraseMapBoard::GetMapAreaCenter() const {
    const VMapArea& area = currentMapGrid()->eraseMap()->currentSubArea();
    return Coordinate2Pos(area.leftBottom, area.width(), area.height());
}
}  // namespace VMatch3
