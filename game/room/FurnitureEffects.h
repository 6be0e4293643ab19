// What the outlines of furniture (VFurnitureEffect) and the burst of a new look (VFurnitureAppearEffect) share.
#pragma once
#include "engine/motion/ParticleSystem.h"

namespace FurnitureEffects {
void Place(const Ref<SceneObject>& node, Vector3 position, Vector3 rotation, Vector3 scale);
Ref<SceneObject> MakeBeside(const Ref<SceneObject>& props, const std::string& path);
// The children with this word in their names. Sparkles, "lizi", are never taken for anything else.
List<Ref<ParticleSystem>> SystemsNamed(const Ref<SceneObject>& effect, std::string_view word);
void ShowPicture(ParticleSystem& system, const std::string& path);
}  // namespace FurnitureEffects
