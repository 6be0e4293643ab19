// The ground of a page, and the markers that lie on it: gaps, collect points, generators and worm holes.
#pragma once
#include "game/match3/model/VCoordinate.h"

namespace VMatch3 {
class VEraseGroundMesh;
class VEraseMap;
class VEraseMapBase;
class VEraseWormHoleView;

class VEraseGroundView : public Component {
public:
    void Init(const VEraseMap& map);
    void AddSpecialGenPos(const VEraseMapBase& map, VCoordinate co, const List<VElementName>& elements);
    void AddWormHole(VCoordinate co, bool isHead, VDirection dropDirection);
    Ref<SceneObject> GetSpecialCreator(VCoordinate co) const { return _specialCreator.Get(co); }
    Ref<VEraseWormHoleView> GetWormHoleView(VCoordinate co) const;

    void ShowOther(const VMapArea& area, bool onlyArea);  // all markers but those of gaps
    void ShowAirCell(const VRectInt& box);
    void SetDisplayArea(const Box& area);
    void SetDisplayAll();

    // ---- the editor ----
    void InitEditorMap(const VEraseMapBase& map);
    void SyncEditorGround(const VEraseMapBase& map);
    void RemoveWormHole(VCoordinate co);
    void UpdateWormHole(VCoordinate co, VDirection dropDirection);
    void SetWormHoleColor(VCoordinate co, int index);  // writes the number of its pair on it

private:
    using Markers = Dict<VCoordinate, Ref<SceneObject>>;
    void InitMesh(const VEraseMapBase& map);
    void AddAirMarker(const VEraseMap& map, VCoordinate co);
    Ref<SceneObject> AddMarker(const std::string& templateName, VCoordinate co, VDirection dropDirection);

    Ref<VEraseGroundMesh> _groundMesh;
    Markers _wormHoles, _specialCreator, _collectors, _gaps;
};
}  // namespace VMatch3
