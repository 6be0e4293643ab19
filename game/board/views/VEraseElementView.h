// What shows one element. Its template has the chain "anchor/content/root": the anchor is the pivot of stretches, clips
// move the content, hints and pushes the root, and the pictures hang below that.
#pragma once
#include "engine/motion/Tween.h"
#include "game/board/views/VEraseBaseView.h"
#include "game/match3/model/VCoordinate.h"

class SpriteRenderer;

namespace VMatch3 {
class VEraseElement;
class VEraseSpliceElementLayer;

class VEraseElementView : public VEraseBaseView {
public:
    static constexpr int StateChange = 100;  // the priority of a clip that no reaction may cut short
    static int OrderOf(const VEraseElement& element);

    std::string templateName;  // under which the pool keeps it

    // ---- from the pool and back ----
    virtual void InitElement(VEraseElement& element);
    void SetGroundLayer(Ref<VEraseSpliceElementLayer> layer);
    virtual void ShowInGroundLayer(VCoordinate co, bool value);
    void Release(bool keepForReuse);  // its element never gets another view
    void Reset();                     // to rest

    Ptr<VEraseElement> element() const { return _element; }
    Ref<SceneObject> root() const { return _root; }
    Ref<VEraseSpliceElementLayer> elementViewLayer() const { return _elementGroundLayer; }

    void SetPosition(VCoordinate co) { SetPosition(co.ToMapPosition()); }
    void SetPosition(Vector2 point);
    virtual Vector3 GetPosition() const;  // in the world
    void SetVisiable(bool value) { object->SetActive(value); }

    // ---- what tweens move: a view serves another element soon after, which must not inherit them ----
    engine::Target Bound(const Ref<SceneObject>& part) const;  // until the view is released
    engine::Target Steer();                                    // its place, until somebody else moves it
    void Nudge(Tween ofRoot);                                  // completes the last nudge

    // `side` points back to where it came from.
    void DoBounce(Vector2 target, Vector2 side, float speed, bool playSound);
    void EndBounce();
    Tween DoAlpha(float from, float to, float duration);
    Tween DoRenderScaleByRotatedAxis(float angleOfAxisTurned, Vector3 scaleAfterTurn, float duration);
    // Answers the clip's seconds. One that is missing, or less important than the one that plays, is over at once.
    float PlayAnimation(const std::string& name, int priority = 0, Action callback = {});

    Ref<SpriteRenderer> ShowOutLine();
    void HideOutLine();
    void FixOutLineOrder(int order);  // below 1: just under the element
    void SetOutLineAlpha(float alpha);
    void SetSortingLayer(SortingLayer layer);
    void Raise(int steps);       // above its own order; 0 puts it back
    void SetToSpecialElement();  // the editor's mark

protected:
    void Wake() override;
    static void SetElementImg(const VEraseElement& element, SpriteRenderer& sprite);
    static void SetElementCurrencyImg(const VEraseElement& element, SpriteRenderer& sprite);
    static void SetElementTournament(VEraseElement& element);  // changes the element: an event may replace a colour
    void Arrange(int order);  // adds it to the order that the template gives each renderer
    bool IsPlayingClip() const;
    template <class Kind> Kind& ElementAs() const { return *Ptr(dynamic_cast<Kind*>(_element.get())); }

private:
    struct Part {
        Ref<Renderer> renderer;
        int order;
    };
    void Removed() override { EndTargets(); }
    void EndTargets();
    void DropEffects();

    Ptr<VEraseElement> _element;
    Ref<VEraseSpliceElementLayer> _elementGroundLayer;
    Ref<SceneObject> _anchor, _content, _root;
    List<Part> _parts;
    Own<Object> _binding, _steering;
    Tween _bounceTween, _fade, _nudge;
    Vector2 _bounceTarget;
    int _playingAnimPriority = -1, _raised = 0;
    Ref<SpriteRenderer> _outLineRender;
};
}  // namespace VMatch3
