// A covered part of the board with what it asks for. It counts for itself, and its labels follow when the flights land.
#pragma once
#include "engine/motion/ParticleSystem.h"
#include "engine/view/SpriteRenderer.h"
#include "game/board/views/VEraseElementView.h"
#include "game/match3/model/DecorationArea.h"

namespace VMatch3 {
class VEraseDecorationAreaView : public VEraseElementView {
public:
    static Ref<VEraseDecorationAreaView> Create(const DecorationArea& area, const Ref<SceneObject>& root);
    static std::string GetSprite(VDecorationAreaTarget target, float& scale);

    void Init(const DecorationArea& decorationArea);
    int index() const { return _decorationArea.index; }
    bool IncreaseTarget(VDecorationAreaTarget target) { return _decorationArea.IncreaseTarget(target); }
    bool IsFinished() const { return _decorationArea.IsFinished(); }
    bool IsInDecorationArea(VCoordinate co) const { return _decorationArea.IsInDecorateArea(co); }

    Ref<SceneObject> GetTargetTransform(VDecorationAreaTarget target) const;  // none when it asks for no such thing
    void PlayTargetCollect(VDecorationAreaTarget target);
    void PlayClickAnimation();
    void PlayEraseAnimation();  // after which the area is gone

private:
    struct Counter {
        NODE(SceneObject, holder, labelRoot, check);
        NODE(SpriteRenderer, icon);
        NODE(Text, label);
        NODE(ParticleSystem, fx);
        int shown = 0;
    };
    void AddTile(VCoordinate cell);
    void InitTarget(Counter& counter, const DecorationAreaTarget& target);
    void DecreaseTargetShowCount(Counter& counter);
    int SlotOf(VDecorationAreaTarget target) const;

    NODE(SceneObject, areaRoot, frameRoot, otherRoot, otherChildTemplateLeft, otherChildTemplateRight);
    GROUPS(Counter, counters);
    DecorationArea _decorationArea;
    bool _isErased = false;
};
}  // namespace VMatch3
