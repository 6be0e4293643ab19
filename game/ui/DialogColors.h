// An event's dialogs have colours of their own; all others, such as a question, a purchase or a reward, are plain.
#pragma once
#include "engine/scene/SceneObject.h"

// The plain panels, ribbons and titles of a dialog take these colours of the theme: a festival's id or an event's tag.
void WearColors(const SceneObject& dialog, const std::string& colors);

// A plain dialog belongs to the event that it opens over, and looks like it.
void WearColorsOf(const SceneObject& dialog, SceneObject& below);
