// One page of a level: its ground, its views and its effects. Of a big page it shows one sub-area at a time.
#pragma once
#include "engine/motion/Tween.h"
#include "game/match3/model/DecorationArea.h"

namespace VMatch3 {
class VEraseBambooView;
class VEraseDecorationAreaView;
class VEraseElement;
class VEraseElementView;
class VEraseGroundView;
class VEraseMap;
class VEraseMapBase;
class VEraseSpliceElementLayer;
class VEraseWindow;

class VEraseMapGrid : public Component {
public:
    using DecorationHits = Dict<VDecorationAreaTarget, Ref<VEraseDecorationAreaView>>;

    int width() const { return _width; }
    int height() const { return _height; }
    Ptr<VEraseMap> eraseMap() const { return _eraseMap; }  // none in the editor
    Ref<SceneObject> elementRoot() const { return _element_root; }
    Ref<SceneObject> effectRoot() const { return _effect_root; }
    Ref<VEraseGroundView> groundView() const { return _groundView; }

    void Init(VEraseMap& map);
    void InitRoot(int width, int height, const VRectInt& box);  // puts the middle of the box on the grid's origin
    void FullFillMap(VEraseMap& map);
    void PostInit(const VEraseMap& map);

    // An element gets one view in its life: none once that was released.
    Ref<VEraseElementView> CreateElement(VEraseElement* element, bool isMainPage);
    Ref<VEraseBambooView> CreateBamboo(VCoordinate co, const VEraseMapBase& map);
    Ref<VEraseDecorationAreaView> CreateDecorationArea(const DecorationArea& area);
    DecorationHits CollectElementForDecorationArea(VElementName name);  // who has counted it, and as what
    Ref<VEraseDecorationAreaView> GetDecorationByCoordinate(VCoordinate co) const;
    void SetGroundViewAlpha(float alpha);

    // ---- sub-areas; the callbacks end with the grid ----
    void DisplayAllArea(Callback<> callback);
    void MoveToArea(const VMapArea& current, const VMapArea& next, Callback<> callback);
    void ChangeToMapAreaMask(const VEraseMap& map, const VMapArea& area, float duration);
    void ChangeToMapAreaGround(const VMapArea& area);
    void ShowOnlyAreaElements(const VMapArea& area);
    void ShowOther(const VMapArea& area, bool onlyArea);
    static Box GetMapMaskArea(const VEraseMap& map, const VMapArea& area);  // from the corner of the area's cells
    Vector2 GetSubAreaOffset(const VMapArea& area) const;

private:
    void Wake() override;
    void AddMarkers(const VEraseMap& map);
    Ref<VEraseSpliceElementLayer> GroundLayerOf(const VEraseElement& element);
    Box ShownPartOf(const VMapArea& area) const;  // in board space
    void ShowOnly(const VMapArea& area);

    NODE(SceneObject, mapRoot);
    Ref<VEraseWindow> _window;
    Tween _windowTween;
    int _width = 0, _height = 0;
    Ptr<VEraseMap> _eraseMap;
    Ref<SceneObject> _element_root, _effect_root, _ground_layer_root;
    Ref<VEraseGroundView> _groundView;
    Dict<std::string, Ref<VEraseSpliceElementLayer>> _elementGroundLayer;
    Dict<VCoordinate, Ref<VEraseBambooView>> _bambooViews;
    List<Ref<VEraseDecorationAreaView>> _decorationAreaViews;
};
}  // namespace VMatch3
