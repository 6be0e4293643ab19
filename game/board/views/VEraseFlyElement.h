// The effect that carries a copy of an element through the air. Others move it along its way; this lifts the picture
// above its shadow meanwhile.
#pragma once
#include "engine/motion/Tween.h"
#include "engine/view/SpriteRenderer.h"

namespace VMatch3 {
class VEraseElement;

class VEraseFlyElement : public Component {
public:
    static void BeginLevel() { staticOrder = 0; }

    NODE(SceneObject, mainRoot, shadowRoot);
    NODE(SpriteRenderer, mainIcon, shadowIcon);

    void SetElement(const VEraseElement& e);
    void SetElement(const std::string& sprite);
    void SetCurrencyElement(const VEraseElement& e);
    void SetBakeCakeElement();
    void SetSortingOrder(SortingLayer layer, int order);
    void InitRoot();

    // To the counter of a goal. A bear shrinks to the size of a piece on its way.
    void TargetFlyUpWithDuration(float duration, float height, bool rotate);
    void BearFlyUpWithDuration(float duration, int bearIndex, bool rotate);
    // What is thrown over the board, or drops out of it. hScale: the part of the height that is seen as lift.
    void FlyUpWithDuration(float duration, float height, float hScale);

private:
    static inline int staticOrder = 0;  // each flight of a level is in front of those before it
    void Wake() override { _iconSize = mainIcon->size; }
    void Disabled() override { _lift.Kill(); }
    void SetTowel(const VEraseElement& towel);
    void Pose(float lift, float mainScale, float shadowScale);
    void Sway(float part, float endAngle);
    void Lift(float duration, Function<void(float)> step);

    Vector2 _iconSize;
    float baseScale = 1;
    Tween _lift;
};
}  // namespace VMatch3
