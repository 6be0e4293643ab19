#include "game/board/views/VEraseFlyElement.h"

#include "game/board/views/ObstacleViews.h"
#include "game/level/VEraseManager.h"
#include "game/match3/engine/VSegmentConfig.h"
#include "game/match3/model/VEraseDefine.h"
#include "game/match3/model/VEraseElement.h"
#include "game/resources/VResourceManager.h"

namespace VMatch3 {
TYPE_NAME(VEraseFlyElement, "VEraseFlyElement");

constexpr int overTheHud = 1000;

// ---- dressing ----
void VEraseFlyElement::SetElement(const std::string& sprite) {
    InitRoot();
    for (auto& icon : {mainIcon, shadowIcon}) {
        icon->sprite = sprite;
        icon->size = _iconSize;
        icon->object->position = icon->object->rotation = {};
        icon->object->scale = {1, 1, 1};
    }
    baseScale = 1;
    SetSortingOrder(SortingLayer::GameUI, overTheHud);
}

void VEraseFlyElement::SetElement(const VEraseElement& e) {
    if (e.name == VElementName::TOWEL) return SetTowel(e);
    if (e.group == VElementGroup::STATUE) return SetElement(VEraseManager::GetElementSprite("STATUE_DIAMOND"));
    if (e.group == VElementGroup::JEWELRY_BOX) return SetElement(VEraseManager::GetElementSprite("JEWELRY"));
    const Ref<VEraseBearView> bear = e.view.as<VEraseBearView>();
    if (!bear) return SetElement(VEraseManager::GetElementResource(e.name));
    SetElement(bear->main->sprite);
    for (auto& icon : {mainIcon, shadowIcon}) {
        icon->size = bear->main->size;
        icon->object->scale = bear->main->object->scale;
        icon->object->rotation = bear->main->object->rotation;
    }
    baseScale = bear->main->object->scale.x;
}

// The towel lies among the board's pieces at first, and then flies above the display.
void VEraseFlyElement::SetTowel(const VEraseElement& towel) {
    constexpr std::array colorNames{"Blue", "Yellow", "White", "Green", "Red", "Purple"};
    const auto color = static_cast<size_t>(towel.GetCommonValue(VEraseElement::COLOR) - 1);
    if (color >= colorNames.size()) return SetElement("");
    SetElement(VEraseManager::GetElementSprite(towel.cfg->Resource + colorNames[color]));
    const int objects = VEraseDefine::ElementLayerToOrder(VElementLayer::OBJECT, false);
    SetSortingOrder(SortingLayer::Effect, objects + VEraseDefine::towelColors[color] - 200);
    // No towel has a parameter yet: one that has rises at once.
    Delay(towel.param.empty() ? 0.15 : 0, [this] { SetSortingOrder(SortingLayer::GameUI, overTheHud); });
}

void VEraseFlyElement::SetCurrencyElement(const VEraseElement& e) {
    SetElement(VResourceManager::CreateSync<Sprite>(VEraseManager::GetCurrencyTargetElementResource(e)));
}

void VEraseFlyElement::SetBakeCakeElement() {
    SetElement(VResourceManager::CreateSync<Sprite>(VEraseDefine::bakeCakeForkIcon));
}

void VEraseFlyElement::SetSortingOrder(SortingLayer layer, int order) {
    mainIcon->sortingLayer = shadowIcon->sortingLayer = layer;
    mainIcon->order = order + staticOrder++;
    shadowIcon->order = order - 1;
}

void VEraseFlyElement::InitRoot() {
    for (auto& root : {mainRoot, shadowRoot}) {
        root->position = root->rotation = {};
        root->scale = {1, 1, 1};
    }
}

// ---- lifts ----
void VEraseFlyElement::Lift(float duration, Function<void(float)> step) {
    _lift.Kill();
    _lift = Tween::Value(this, 0.f, 1.f, duration, step);
}

void VEraseFlyElement::Pose(float lift, float mainScale, float shadowScale) {
    mainIcon->object->position = {0, lift};
    mainIcon->object->scale = {mainScale, mainScale, 1};
    shadowIcon->object->scale = {shadowScale, shadowScale, 1};
}

void VEraseFlyElement::Sway(float part, float endAngle) {
    const float angle = part < 0.33f  ? Lerp(6, 10, part / 0.33f)
                        : part < 0.8f ? Lerp(10, -6, (part - 0.33f) / 0.47f)
                                      : Lerp(-6, endAngle, (part - 0.8f) / 0.2f);
    mainRoot->rotation.z = shadowRoot->rotation.z = angle;
}

void VEraseFlyElement::TargetFlyUpWithDuration(float duration, float height, bool rotate) {
    Lift(duration, [this, height, rotate, start = mainRoot->position](float part) {
        const float lift = VSegmentConfig::flyTargetHeightCurve(part) * height;
        mainRoot->position = shadowRoot->position = Lerp(start, {}, part);
        Pose(lift, 1 + lift / 256, 1 - lift / 750);
        if (rotate) Sway(part, 0);
    });
}

void VEraseFlyElement::BearFlyUpWithDuration(float duration, int bearIndex, bool rotate) {
    Lift(duration, [this, bearIndex, rotate](float part) {
        const float lift = VSegmentConfig::flyTargetHeightCurve(part) * 96;
        const float size = Lerp(1, 0.5f / static_cast<float>(std::max(bearIndex, 1)), part) * baseScale;
        Pose(lift, size * (1 + lift / 512), size * (1 - lift / 750));
        if (rotate) Sway(part, mainIcon->object->rotation.z > 5 ? 0 : 90);
    });
}

void VEraseFlyElement::FlyUpWithDuration(float duration, float height, float hScale) {
    Lift(duration, [this, height, hScale](float part) {
        const float lift = VSegmentConfig::flyTargetHeightCurve(part) * height;
        Pose(lift * hScale, 1 + lift / 1000, 1 - lift / 1500);
    });
}
}  // namespace VMatch3
