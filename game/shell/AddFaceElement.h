// A feature's own counter on the layer above popups, for those that want it in view. The template says where it stands.
#pragma once
#include "game/ui/UiTypes.h"

void AddFaceElement(FaceElementTypes kind, const std::string& templatePath);  // unless there is one
