#include "engine/view/MeshRenderer.h"

#include "engine/scene/Template.h"

TYPE_NAME(MeshRenderer, "MeshRenderer");
