#include "game/activities/weekly/VMapPath.h"

#include "engine/motion/Path.h"

TYPE_NAME(VMapPath, "VMapPath");

List<Vector3> VMapPath::GetNodePositions(int count, const Ref<SceneObject>& parent) const {
    const Matrix toParent = parent->World().Inverse();
    std::vector<Vector3> points;
    for (auto& point : object->Children()) points.push_back(toParent * point->WorldPosition());
    const Path way(Path::CatmullRom, points);
    List<Vector3> places;
    for (int i = 0; i < count; ++i)
        places.push_back(way.At(count > 1 ? static_cast<float>(i) / static_cast<float>(count - 1) : 0));
    return places;
}
