// What the game does to every new object from a template, before that is laid out and before it wakes:
//
//   TEMPLATE_STEP(LocalizeTexts);          with  static void LocalizeTexts(SceneObject& root)  in the same .cpp
#pragma once
#include "engine/scene/SceneObject.h"

namespace engine {
using TemplateStep = void (*)(SceneObject& root);
bool registerTemplateStep(TemplateStep step);
}  // namespace engine

#define TEMPLATE_STEP(step) \
    [[maybe_unused]] static const bool ENGINE_CAT(template_step_, __COUNTER__) = ::engine::registerTemplateStep(step)
