// A running level on screen: a grid for each page, fitted into the place that the HUD leaves for it.
//
// Board space is that of the current page's element root: cell (x, y) covers 128 units from (128 x, 128 y) on.
#pragma once
#include "game/board/VEraseMapGrid.h"

namespace VMatch3 {
class VAnimationPlayer;
class VEraseDropDriver;
class VEraseInputBoard;
class VPredefinedAnim;

class VEraseMapBoard : public Component {
public:
    using Maps = List<VEraseMap*>;

    Ref<VEraseInputBoard> input() const { return _input; }
    Ptr<VPredefinedAnim> prefinedAnim() const { return _prefinedAnim.get(); }
    Ref<VAnimationPlayer> animPlayer() const { return _animPlayer; }
    Ref<VEraseDropDriver> dropDriver() const { return _dropDriver; }
    Ref<VEraseMapGrid> currentMapGrid() const { return _mapGrids[static_cast<size_t>(_currentPage)]; }
    bool isMoving() const { return _isMoving; }  // from page to page
    float contentScale() const { return _contentScale; }
    float defaultContentScale() const { return _defaultContentScale; }

    // ---- set-up, in this order; the maps outlive the board ----
    void InitMap(const Maps& maps);
    void FullFillMap(const Maps& maps);
    void FixBoardIntoRect(const Ref<Rect>& area) { FixBoardIntoRect(area->WorldArea()); }
    void FixBoardIntoRect(const Box& worldArea);
    void PostInit(const Maps& maps);
    void DisplayMap(Callback<> callback);  // shows all pages and sub-areas once

    // ---- the callbacks end with the board ----
    void MoveToArea(const VMapArea& current, const VMapArea& next, Callback<> callback);
    void MoveToPage(int page, Callback<> callback);  // never calls back for the page that is shown
    void SetCurrentPage(int page);

    // ---- on the current page ----
    Ref<VEraseElementView> CreateElement(VEraseElement* element);
    Ref<VEraseBambooView> CreateBamboo(VCoordinate co, const VEraseMapBase& map);
    Ref<SceneObject> GetSpecialCreator(VCoordinate co) const;

    static Vector2 Coordinate2Pos(VCoordinate co) { return co.ToMapPosition(); }
    static Vector2 Coordinate2Pos(VCoordinate leftBottom, int width, int height);  // the middle of that block
    static Vector2 Coordinate2Pos(float x, float y);
    Vector3 Coordinate2WordPos(VCoordinate co) const { return Local2World(Coordinate2Pos(co)); }
    Vector3 Coordinate2WordPos(VCoordinate leftBottom, int width, int height) const {
        return Local2World(Coordinate2Pos(leftBottom, width, height));
    }
    Vector3 Coordinate2WordPos(float x, float y) const { return Local2World(Coordinate2Pos(x, y)); }
    Vector3 Local2World(const Vector3& point) const;
    Vector3 World2Local(const Vector3& point) const;
    bool IsWorldPosOnBoard(const Vector3& point) const;
    std::array<Vector3, 4> GetMapBoardRect() const;  // in the world: lower left, upper left, upper right, lower right
    Vector2 GetMapBoardCenter() const;
    Vector2 GetMapAreaCenter() const;

protected:
    void Wake() override;

private:
    void TourPages(Action then);
    void DisplayAllArea(Callback<> callback);
    void SizeInput(const VMapArea& area);
    void SizeInputForPage();

    Ref<SceneObject> _content, _bgMaskLayer;
    Ref<VEraseInputBoard> _input;
    Ref<VAnimationPlayer> _animPlayer;
    Ref<VEraseDropDriver> _dropDriver;
    Own<VPredefinedAnim> _prefinedAnim;
    List<Ref<VEraseMapGrid>> _mapGrids;
    int _currentPage = 0;
    bool _isMoving = false;
    float _contentScale = 1, _defaultContentScale = 1;
    Vector3 _contentBasePos;
};
}  // namespace VMatch3
