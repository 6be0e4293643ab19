// Puts a feature's own counter on the layer above popups, where a popup may keep it in view.
#pragma once
#include "game/ui/UiTypes.h"

void AddFaceElement(FaceElementTypes kind, const std::string& templatePath);  // only once for each kind
