#include "game/story/tutorials/VIntroMask.h"

#include "engine/motion/Tween.h"
#include "engine/scene/Template.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Image.h"
#include "engine/view/Screen.h"
#include "game/runtime/RoutineExtensions.h"
#include "game/story/tutorials/RunningLevel.h"
#include "game/story/tutorials/VIntroDialog.h"

TYPE_NAME(VIntroMask, "VIntroMask");

// Closes the hole of a lingering shade: what the step pointed at is mostly gone before the shade is.
class VLingeringShade : public Component {
public:
    Ref<Rect> shown;
    void Frame() override {
        if (shown && shown->object->Active()) return;
        object->Get<VManualShape>()->updateRectShape();
        SetEnabled(false);
    }
};

// ---- where the holes are ----
void VIntroMask::SetMaskArea(Ref<Rect> area) {
    maskArea = area;
    maskRect = GetCanvasRect();
}

// With the pictures that stick out a little, as a counter's coin: half in the dark they look broken.
static Box areaWithOrnaments(const Rect& target) {
    constexpr float most = 60;
    const Box area = target.WorldArea(), reach = area.Grown(most);
    Vector2 least = area.Min(), greatest = area.Max();
    for (auto& image : target.object->GetBelow<Image>()) {
        const Box ornament = image->Rectangle().WorldArea();
        const bool isGlow = ornament.Contains(area);
        if (!image->Running() || image->Shown().empty() || isGlow || !reach.Contains(ornament)) continue;
        least = {std::min(least.x, ornament.x), std::min(least.y, ornament.y)};
        greatest = {std::max(greatest.x, ornament.Max().x), std::max(greatest.y, ornament.Max().y)};
    }
    return Box::Between(least, greatest);
}

Box VIntroMask::GetCanvasRect() {
    if (!maskArea) return {};
    Box area = areaWithOrnaments(*maskArea);
    if (maskDecoSprite) {
        Box frame = area.Grown(decoMargin);
        maskDecoSprite->Rectangle().SetSize(frame.Size());
        maskDecoSprite->object->SetWorldPosition(frame.At(maskDecoSprite->Rectangle().pivot));
    }
    return area;
}

Vector3 VIntroMask::GetCanvasPosOfCoord(VMatch3::VCoordinate cell) {
    return RunningLevel::MiddleOfCell({static_cast<float>(cell.x), static_cast<float>(cell.y)});
}

Box VIntroMask::GetCanvasRectOfCoords(const Box& area) {
    VMatch3::VCoordinate cell{ToInt(area.x), ToInt(area.y)};
    Vector3 middle = GetCanvasPosOfCoord(cell);
    float cellSize = GetCanvasPosOfCoord({2, 1}).x - GetCanvasPosOfCoord({1, 1}).x;
    return {middle.x + (area.x - static_cast<float>(cell.x) - 0.5f) * cellSize,
            middle.y + (area.y - static_cast<float>(cell.y) - 0.5f) * cellSize, area.w * cellSize, area.h * cellSize};
}

List<Box> VIntroMask::GetCoordRects(const List<Box>& areas) {
    List<Box> rects;
    for (const Box& area : areas) rects.push_back(GetCanvasRectOfCoords(area));
    return rects;
}

void VIntroMask::Set(BoardHoles& holes, List<Box> areas) {
    if (!areas.empty() && !RunningLevel::HasBoard()) return Log::Error("Not in game, invalid coords");
    holes.rects = GetCoordRects(areas);
    holes.areas = std::move(areas);
}

void VIntroMask::Reset() {
    IsBlockTouch = true;
    _touchableArea = nullptr;
    _coordsAreTouchable = false;
    SetMaskArea(nullptr);
    _board = _inclickableBoard = {};
    if (maskDecoSprite) maskDecoSprite->object->SetActive(false);
}

// ---- showing them ----
bool VIntroMask::HasMainHole() const {
    constexpr float least = 0.001f;
    return maskRect.w > least && maskRect.h > least;
}

// Cells that cannot be touched only fill up what the others leave of ten holes.
List<RectWithMargin> VIntroMask::Holes() const {
    constexpr int mostOfTheBoard = 20, mostWithInclickable = 10;
    constexpr float boardMargin = 20;
    List<RectWithMargin> holes;
    if (HasMainHole()) holes.push_back({maskRect, decoMargin});
    for (int i = 0; i < std::min(_board.rects.Count(), mostOfTheBoard); ++i)
        holes.push_back({_board.rects[i], boardMargin});
    for (const Box& rect : _inclickableBoard.rects)
        if (holes.Count() < mostWithInclickable) holes.push_back({rect, boardMargin});
    return holes;
}

std::optional<List<Box>> VIntroMask::TouchableWorldRects() const {
    if (!_coordsAreTouchable) return {};
    return CoordRects();
}

void VIntroMask::SetMask() {
    if (maskDecoSprite) maskDecoSprite->object->SetActive(HasMainHole());
    object->Get<VManualShape>()->SetHoles(Holes());
}

void VIntroMask::ClearMask() { object->Get<VManualShape>()->SetHoles({}); }

// A step may begin while its button still slides in, or its board.
void VIntroMask::LateFrame() {
    bool isOverBoard = (!_board.areas.empty() || !_inclickableBoard.areas.empty()) && RunningLevel::HasBoard();
    if (!maskArea && !isOverBoard) return;
    maskRect = GetCanvasRect();
    if (isOverBoard)
        for (BoardHoles* holes : {&_board, &_inclickableBoard}) holes->rects = GetCoordRects(holes->areas);
    SetMask();
}

void VIntroMask::SetMaskVisible(bool val) {
    object->Get<Image>()->SetEnabled(val);
    if (auto guide = object->Get<VIntroDialog>()) guide->SetAllVisible(val);
}

void VIntroMask::Linger() {
    const Ref<VManualShape> shade = object->Get<VManualShape>();
    if (!object->Active() || !shade->texture || shade->color.a <= 0) return;
    Destroy(_lingering);
    _lingering = SceneObject::Make("lingering shade", object->Parent());
    _lingering->Add<Canvas>()->order = object->Get<Canvas>()->order;
    const Ref<VManualShape> copy = _lingering->Add<VManualShape>();
    copy->Rectangle().size = Screen::world.Size();
    copy->texture = shade->texture;
    copy->textureArea = shade->textureArea;
    copy->color = shade->color;
    copy->raycastTarget = false;
    if (maskArea) _lingering->Add<VLingeringShade>()->shown = maskArea;
    constexpr float seconds = 0.5f;
    Tween::Alpha(copy, 0, seconds).Ease(Ease::InCubic);
    RoutineExtensions::DoDelay(loose([shade = _lingering] { Destroy(shade); }), seconds);
}

// ---- touches ----
Ref<Rect> VIntroMask::TouchableArea() const {
    return _touchableArea && _touchableArea->object->Active() ? _touchableArea : nullptr;
}

bool VIntroMask::IsRaycastLocationValid(Vector2 screenPoint) const {
    if (!IsBlockTouch) return false;
    Vector2 point = Screen::ToWorld(screenPoint);
    if (const Ref<Rect> area = TouchableArea()) return !area->WorldArea().Contains(point);
    const auto touchable = TouchableWorldRects();
    return !touchable || std::ranges::none_of(*touchable, [&](const Box& rect) { return rect.Contains(point); });
}
