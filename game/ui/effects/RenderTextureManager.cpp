/*
 * Shows scene objects as textures. Each target is moved below a common root, far enough from the
 * others by OffsetVector3, and gets a camera that draws into its own texture. Cameras, by the
 * target's id, links the two: AddRenderObject looks there before it makes anything, and
 * RemoveRenderObject needs the entry to find the camera.
 */
#include "game/ui/effects/RenderTextureManager.h"

static std::string cameraName(int place) { return Format("RTCamera{0}", place); }

Shared<Texture> RenderTextureManager::AddRenderObject(const Ref<SceneObject>& target, int width, int height,
                                                      Vector3 position, Vector3 rotation, float localScale) {
    // The root is made when first needed and outlives the scenes, and so does what hangs below it.
    if (!_root) {
        _root = SceneObject::Make("RenderTextureManager");
        _root->SurviveScenes();
    }
    // A target that is already shown keeps its camera and texture; the new size, position,
    // rotation and scale are ignored.
    if (Ref<Camera> known = GetRenderCameraByTarget(target)) return known->target;

    // The count alone may hit a place in use: after places 0, 1 and 2, with 1 removed, it is 2,
    // which is still taken, so the next one gets 3.
    int place = Cameras.Count();
    while (_root->Find(cameraName(place))) ++place;  // two at one place would see each other's targets
    const Vector3 at = DefaultPos + OffsetVector3 * static_cast<float>(place);
    Ref<Camera> camera = GetRTCamera(GetRenderTexture(width, height), at, cameraName(place));
    Cameras[target->id] = camera;
    AddChildWithOriginTransform(_root, camera->object);

    target->SetParent(_root);
    // Set after the parent, so that the change of parent cannot shift it.
    target->SetWorldPosition(at + position + Vector3{0, 1, 10});  // before the camera, a little above its middle
    target->rotation = rotation;
    target->scale = {localScale, localScale, localScale};
    return camera->target;
}

// Destroys the target as well as the camera, so the caller must not use it afterwards. A target
// that was never added is left alone.
void RenderTextureManager::RemoveRenderObject(const Ref<SceneObject>& target) {
    Ref<Camera> camera = GetRenderCameraByTarget(target);
    if (!camera) return;
    Cameras.Remove(target->id);
    // Gives up only the camera's share of the texture; whoever else holds it keeps it.
    camera->target = nullptr;
    Destroy(camera->object);
    Destroy(target);
}

Ref<Camera> RenderTextureManager::GetRenderCameraByTarget(const Ref<SceneObject>& target) {
    return target ? Cameras.Get(target->id) : nullptr;
}

Ref<Camera> RenderTextureManager::GetRTCamera(Shared<Texture> texture, Vector3 position, std::string name) {
    Ref<Camera> camera = SceneObject::Make(std::move(name))->Add<Camera>();
    camera->object->position = position;
    camera->size = 3.2f;
    camera->target = std::move(texture);
    return camera;
}

void RenderTextureManager::AddChildWithOriginTransform(const Ref<SceneObject>& parent, const Ref<SceneObject>& child) {
    if (parent && child) child->MoveBelow(parent);
}
