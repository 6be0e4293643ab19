// The views of obstacles that show a state, a size or links to their neighbours. They read their element when they are
// bound, and again when an animation says so.
#pragma once
#include "engine/motion/ParticleSystem.h"
#include "game/board/views/PieceViews.h"

namespace VMatch3 {
class VEraseRainbowCakeView : public VEraseElementView {
public:
    NODES(SpriteRenderer, colorSprites);  // the towels
    NODES(ParticleSystem, effects);       // a burst for each towel

    void InitElement(VEraseElement& element) override;
    void UpdateColor(bool fixTowelPosition);  // true: those that are left close up
    void PlayFx(int eraseColor) { effects[SlotOf(eraseColor)]->Play(); }
    Vector3 GetTowelPostion(int eraseColor) const { return colorSprites[SlotOf(eraseColor)]->object->WorldPosition(); }
    void PlayAniamtion(const std::string& animationName) { PlayAnimation(animationName); }
    void SetEffectLayer();

private:
    void Wake() override;
    void FixTowelPosition();
    size_t SlotOf(int color) const;

    PROP(List<std::string>, towelSprites);  // by colour
    List<Vector3> childPositions;
};

// Something that comes out and goes back in.
class VErasePeekingView : public VEraseElementView {
public:
    bool isShowing() const { return _isShowing; }
    void SyncState(bool force);

protected:
    void Hide(const std::string& clip);
    void Pose();  // shows at once whether it is out

private:
    virtual bool ShouldShow() const = 0;
    bool _isShowing = false;
};

class VEraseMouseHoleView : public VErasePeekingView {
public:
    void InitElement(VEraseElement& element) override;
    void Refresh();  // the mouse hides, and comes again if it is its turn
    void Collect() { Hide("Mouse_collect"); }

private:
    bool ShouldShow() const override;
    Tween _refresh;
};

class VErasePhoneView : public VErasePeekingView {
public:
    void InitElement(VEraseElement& element) override;
    void Hint();
    void Collect() { Hide("Mouse_xiaoshi"); }
    void InitForEditor(int cellIndex);

private:
    bool ShouldShow() const override;
    NODE(Text, text);
    NODE(SceneObject, birdPos);
};

// Each piece draws its links to the right and to the top.
class VEraseRopeView : public VEraseElementView {
public:
    NODE(SceneObject, main_h, main_v, rightGo, topGo);
    NODES(SpriteRenderer, ropeheads);  // by colour

    void InitElement(VEraseElement& element) override;
    void UpdateRopeView(bool isInit);
    float DoErase();  // answers how many seconds it takes
    void PlayClick();

private:
    void SetColor(int color, bool isHead);
    void ShowLink(SceneObject& link, ParticleSystem& snap, bool isConnected, bool isInit);

    NODE(SceneObject, lockGuard);  // around a lock that takes two hits
    NODE(Animation, ropeAnimation, ropeHeadAnimation);
    NODE(ParticleSystem, rightFx, topFx);
};

class VErasePackingBoxBorderView : public VEraseElementView {
public:
    NODE(SpriteRenderer, render);

    void InitElement(VEraseElement& element) override;
    void InitPackingBox();
    void UpdateColor() {}  // for the editor: a border looks the same in each colour
};

// It takes in its four borders one by one.
class VErasePackingBoxCenterView : public VEraseElementView {
public:
    NODE(SceneObject, unpackRoot, packRoot);
    NODES(SceneObject, unpackChilds);

    void InitElement(VEraseElement& element) override;
    void SyncBox();  // shows the borders that its element has taken in
    void UpdateColor() { SyncBox(); }
    Ref<SceneObject> GetChild() const;  // where the next border goes
    void AddBox() { ++_childCount; }
    void ShowBox() { Show(_childCount); }

private:
    void Show(int borders);
    int _childCount = 0;
};

class VEraseBearView : public VEraseElementView {
public:
    NODE(SpriteRenderer, main);

    void InitElement(VEraseElement& element) override;
    Vector3 GetPosition() const override { return main->object->WorldPosition(); }
};

class VEraseDishView : public VEraseElementView {
public:
    NODE(SpriteRenderer, dish, shadow1, shadow2, shadow3);
    NODES(SpriteRenderer, child);  // the plates, in the order in which they go

    void InitElement(VEraseElement& element) override;
    void ActiveChild(int level);
    Ref<SpriteRenderer> GetDishChild(int level) const;  // the plate whose going leaves `level` of them
};

class VEraseColorBoxView : public VErasePlainElementView {
public:
    void InitElement(VEraseElement& element) override;
};

class VEraseBubbleMachineView : public VEraseElementView {
public:
    NODE(SceneObject, level1, level2);

    void InitElement(VEraseElement& element) override;
    void ShowLevel(int level);  // bubbles gather in it as its level falls: at 3 it is empty
};

class VEraseButtonChainView : public VErasePlainElementView {
public:
    NODE(SceneObject, vertConnection, HConnection);
    void InitElement(VEraseElement& element) override;
};

class VEraseFlapView : public VErasePlainElementView {
public:
    void InitElement(VEraseElement& element) override;
    void SetActive(bool active);  // else it is folded flat
};

class VEraseSpiderNetView : public VErasePlainElementView {
public:
    void InitElement(VEraseElement& element) override;
    void PlayElementDropAnimation();
};
}  // namespace VMatch3
