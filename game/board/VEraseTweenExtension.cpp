/*
 * Makes the tweens that move things on the board: straight moves, Bezier flights and a chase after
 * an element. Straight moves are left to the engine, while flights and chases run a value from 0
 * to 1 and set the position themselves. Those steps therefore check the target's life each time
 * before they touch the object.
 */
#include "game/board/VEraseTweenExtension.h"

#include "game/board/views/VEraseElementView.h"
#include "game/match3/model/VEraseElement.h"

namespace VMatch3::VEraseTweenExtension {
engine::Target While(const Ref<Object>& life, const Ref<SceneObject>& moved) {
    engine::Target target(moved);
    // With an empty `life` the target keeps the one it was made with.
    if (!life.empty()) target.life = life;
    return target;
}

Tween DOLocalMove(engine::Target moved, Vector2 endValue, float duration) {
    // The depth is read when the tween is made, not when it starts.
    return Tween::Move(moved, {endValue.x, endValue.y, moved.object->position.z}, duration);
}

Tween DOMove(engine::Target moved, Vector2 endValue, float duration) {
    return Tween::Move(moved, {endValue.x, endValue.y, moved.object->WorldPosition().z}, duration).InWorld();
}

static Tween Curve(engine::Target moved, std::vector<Vector3> points, float duration, Space space) {
    // The start is read in the same space in which the steps write.
    points.insert(points.begin(), space == Space::World ? moved.object->WorldPosition() : moved.object->position);
    return Tween::Value(0.f, 1.f, duration, loose([moved, space, path = Path(Path::Bezier, points)](float part) {
        if (!moved.life) return;
        if (space == Space::World)
            moved.object->SetWorldPosition(path.At(part));
        else
            moved.object->position = path.At(part);
    }));
}

Tween DoBezier(engine::Target moved, Vector3 controlPos, Vector3 endPos, float duration, Space relativeTo) {
    return Curve(moved, {controlPos, endPos}, duration, relativeTo);
}

Tween DoBezier(engine::Target moved, Vector3 controlPos1, Vector3 controlPos2, Vector3 endPos, float duration,
               Space relativeTo) {
    return Curve(moved, {controlPos1, controlPos2, endPos}, duration, relativeTo);
}

// The tween may keep the reference: what it moves lives on the board, and so ends before the element does.
Tween DoElementChase(engine::Target moved, const VEraseElement& target, float duration) {
    // The start is fixed but the goal is read at each step: from 0 towards a view that has moved
    // from 200 to 300, half the time gives 150. Both positions are local, so both objects need
    // parents that share one space.
    return Tween::Value(0.f, 1.f, duration, loose([moved, &target, start = moved.object->position](float part) {
        if (moved.life && target.currentCell && target.view)
            moved.object->position = Lerp(start, target.view->object->position, part);
    }));
}
}  // namespace VMatch3::VEraseTweenExtension
