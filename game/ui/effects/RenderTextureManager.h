// Shows an object of the world inside the interface: far from the screen a camera of its own draws it into a texture.
// A camera sees 6.4 units from top to bottom, so the sprites of such objects have about 100 pixels a unit.
//
//   image->texture = RenderTextureManager::AddRenderObject(toy, 640, 640, {-1, -2.5f}, {}, 1);
#pragma once
#include "engine/view/Camera.h"

class RenderTextureManager {
public:
    static Shared<Texture> AddRenderObject(const Ref<SceneObject>& target, int width, int height, Vector3 position,
                                           Vector3 rotation, float localScale);
    static void RemoveRenderObject(const Ref<SceneObject>& target);  // destroys it too
    static Ref<Camera> GetRenderCameraByTarget(const Ref<SceneObject>& target);

    static Shared<Texture> GetRenderTexture(int width, int height) { return Shared<Texture>::Make(width, height); }
    static Ref<Camera> GetRTCamera(Shared<Texture> texture, Vector3 position, std::string name);
    static void AddChildWithOriginTransform(const Ref<SceneObject>& parent, const Ref<SceneObject>& child);

private:
    static inline const Vector3 DefaultPos{-10000, -10000, 0}, OffsetVector3{100, 100, 0};
    static inline Dict<int, Ref<Camera>> Cameras;  // by the ids of their targets
    static inline Ref<SceneObject> _root;
};
