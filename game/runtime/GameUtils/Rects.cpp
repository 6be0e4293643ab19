#include "game/runtime/GameUtils/Rects.h"

#include "engine/ui/Canvas.h"
#include "engine/ui/layout/LayoutGroup.h"
#include "engine/view/Pictures.h"
#include "game/ui/VUIManager.h"

namespace GameUtils {
using Node = Ref<SceneObject>;

// ---- measures ----
static Box cornersIn(const Matrix& space, const Ref<Rect>& rect) {
    Matrix there = space.Inverse() * rect->object->World();
    return Box::Between(there * Vector3(rect->Area().Min()), there * Vector3(rect->Area().Max()));
}

static Box upright(const Box& b) {
    return {std::min(b.x, b.x + b.w), std::min(b.y, b.y + b.h), std::abs(b.w), std::abs(b.h)};
}

Box GetWorldBoundRect(const Ref<Rect>& trans) { return upright(cornersIn({}, trans)); }
Box GetRelativeBoundRect(const Node& parentTrans, const Ref<Rect>& trans) {
    return cornersIn(parentTrans->World(), trans);
}
Box GetRectInCanvas(const Ref<Canvas>& canvas, const Ref<Rect>& rt) { return GetRelativeBoundRect(canvas->object, rt); }

// ---- edges ----
Ref<Rect> SetLeft(const Ref<Rect>& tf, float left) {
    tf->SetOffsets({left, tf->OffsetMin().y}, tf->OffsetMax());
    return tf;
}
Ref<Rect> SetBottom(const Ref<Rect>& tf, float bottom) {
    tf->SetOffsets({tf->OffsetMin().x, bottom}, tf->OffsetMax());
    return tf;
}
Ref<Rect> SetRight(const Ref<Rect>& tf, float right) {
    tf->SetOffsets(tf->OffsetMin(), {-right, tf->OffsetMax().y});
    return tf;
}
Ref<Rect> SetTop(const Ref<Rect>& tf, float top) {
    tf->SetOffsets(tf->OffsetMin(), {tf->OffsetMax().x, -top});
    return tf;
}

void AntimatchIPX(const Ref<Rect>& target) {
    auto ui = VUIManager::Instance();
    const Box all = Rect::AreaOf(ui->object.get()), safe = ui->safeArea;
    Vector2 leftAndBottom{safe.x, all.h - safe.y - safe.h}, rightAndTop{all.w - safe.x - safe.w, safe.y};
    target->SetOffsets(target->OffsetMin() - leftAndBottom, target->OffsetMax() + rightAndTop);
}

// ---- pictures ----
void SetNativeSizeWithoutUnitScale(const Ref<Image>& img) {
    if (!img) return;
    const std::string& sprite = img->sprite.empty() ? img->overrideSprite : img->sprite;
    if (!sprite.empty()) img->Rectangle().size = Pictures::SizeOf(sprite);
}

static void fitBorders(float& first, float& second, float sizeBefore, float size) {
    auto scale = [&](float by) {
        first *= by;
        second *= by;
    };
    if (sizeBefore != 0) scale(size / sizeBefore);
    if (float both = first + second; both != 0 && both > size) scale(size / both);
}

Borders GetAdjustedBorders(const Ref<Image>& image, Borders border, const Box& adjustedRect) {
    Vector2 before = image->Rectangle().Size();
    fitBorders(border.left, border.right, before.x, adjustedRect.w);
    fitBorders(border.bottom, border.top, before.y, adjustedRect.h);
    return border;
}

// ---- moves ----
// An axis without a goal is left to others.
static Tween slide(const Ref<Rect>& target, std::optional<float> x, std::optional<float> y, float duration,
                   bool snapping) {
    return Tween::Value(target, 0.f, 1.f, duration, [=, from = std::optional<Vector2>()](float part) mutable {
        Vector3& position = target->object->position;
        if (!from) from = position;
        auto between = [&](float start, float end) {
            float value = std::lerp(start, end, part);
            return snapping ? static_cast<float>(RoundToInt(value)) : value;
        };
        if (x) position.x = between(from->x, *x);
        if (y) position.y = between(from->y, *y);
    });
}

Tween DoAnchoredPosition(const Ref<Rect>& target, Vector2 endValue, float duration, bool snapping) {
    return slide(target, endValue.x, endValue.y, duration, snapping);
}
Tween DoAnchoredPositionX(const Ref<Rect>& target, float endValue, float duration, bool snapping) {
    return slide(target, endValue, {}, duration, snapping);
}
Tween DoAnchoredPositionY(const Ref<Rect>& target, float endValue, float duration, bool snapping) {
    return slide(target, {}, endValue, duration, snapping);
}

// ---- layouts ----
namespace {
struct AliginPack {  // a child as it was before
    Ref<Rect> element;
    Vector2 anchoredPositionBakup;
    bool activeBakup = false, ignoreBakup = false;
};

bool isIgnored(const Node& child) {
    auto element = child->Get<LayoutElement>();
    return element && element->ignoreLayout;
}
void setIgnored(const Node& child, bool ignored) {
    if (auto element = child->Get<LayoutElement>()) element->ignoreLayout = ignored;
}
}  // namespace

void AlignOther(const Ref<LayoutGroup>& layout, float moveTime, const ChildFilter& childFilterHandle,
                const Callback<bool>& onFinishHandle, const List<Node>& selectedChildren) {
    List<AliginPack> packs;
    for (const Node& child : layout->object->Children())
        if (child->ActiveItself() && !childFilterHandle(child, selectedChildren))
            packs.push_back({child->GetOrAdd<Rect>(), child->GetOrAdd<Rect>()->place + child->position});
    if (packs.empty()) return;

    const bool wasEnabled = layout->IsEnabled();
    layout->SetEnabled(true);
    layout->Rebuild();
    layout->SetEnabled(false);

    auto moving = Shared<int>::Make(0);
    for (const AliginPack& pack : packs) {
        Vector3& position = pack.element->object->position;
        const Vector2 start = pack.anchoredPositionBakup - pack.element->place;  // from its new place
        if (start == Vector2()) continue;
        position = {start.x, start.y, position.z};
        ++*moving;
        DoAnchoredPosition(pack.element, Vector2(), moveTime).Then(loose([=] {
            if (--*moving == 0) onFinishHandle(wasEnabled);
        }));
    }
    if (*moving == 0) onFinishHandle(wasEnabled);
}

void PauseLayoutAndShrinkAlignOther(const Ref<LayoutGroup>& layout, float moveTime, bool setHidedIgnore,
                                    Callback<bool> onFinish, const List<Node>& hidedChildren) {
    if (!layout || !layout->object->Active()) return;
    if (!onFinish)
        onFinish = loose([layout](bool wasEnabled) {
            if (layout) layout->SetEnabled(wasEnabled);
        });
    auto leaveOut = [setHidedIgnore](const Node& child, const List<Node>& hided) {
        if (isIgnored(child)) return true;
        if (!hided.Contains(child)) return false;
        if (setHidedIgnore) setIgnored(child, true);
        return true;
    };
    AlignOther(layout, moveTime, leaveOut, onFinish, hidedChildren);
}

void PauseLayoutAndExpandAlignOther(const Ref<LayoutGroup>& layout, float moveTime, const Callback<bool>& onFinish,
                                    const List<Node>& spacedChildren) {
    if (!layout || !layout->object->Active()) return;
    auto before = Shared<List<AliginPack>>::Make();
    auto makeRoom = [before](const Node& child, const List<Node>& spaced) {
        if (!spaced.Contains(child)) return false;
        before->push_back({child->GetOrAdd<Rect>(), child->position, child->ActiveItself(), isIgnored(child)});
        setIgnored(child, false);
        return false;
    };
    auto restore = loose([before, onFinish](bool wasEnabled) {
        for (const AliginPack& pack : *before) {
            if (!pack.element) continue;
            setIgnored(pack.element->object, pack.ignoreBakup);
            pack.element->object->SetActive(pack.activeBakup);
        }
        onFinish(wasEnabled);
    });
    AlignOther(layout, moveTime, makeRoom, restore, spacedChildren);
}
}  // namespace GameUtils
