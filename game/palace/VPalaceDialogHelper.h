// Opens the palace's dialogs. NOT THERE YET: its own folder.
#pragma once
#include "game/resources/VResourceManager.h"

class VPalaceDialogHelper {
public:
    static Ref<SceneObject> LoadMainTemplate(const std::string& name) {
        return VResourceManager::CreateSync<SceneObject>("Palace/" + name);
    }
};
