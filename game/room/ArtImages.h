// The main images of a furniture's art: its "shadow" and its "image", as far as it has them.
#pragma once
#include "engine/ui/Image.h"

List<Ref<Image>> MainImagesOf(const Ref<SceneObject>& art);
void SetArtAlpha(const Ref<SceneObject>& art, float alpha);  // of the main images, with their parts
void StartFadeIn(const Ref<SceneObject>& art);
