// Opens the palace's dialogs. NOT THERE YET: its own folder; they lie among all others.
#pragma once
#include "game/resources/VResourceManager.h"
#include "game/ui/VUIManager.h"

class VPalaceDialogHelper {
public:
    static Ref<SceneObject> LoadMainTemplate(const std::string& name) {
        return VResourceManager::CreateSync<SceneObject>("Palace/" + name);
    }
    static bool HasPalaceDialog(const std::string& name) { return VUIManager::HasDialog(name); }
    template <class T> static Ref<T> PushPalaceDialog(const std::string& name, const DialogOptions& options = {}) {
        return VUIManager::PushDialog<T>(name, options);
    }
    static std::string PalaceDialogPathPrefix() { return "Dialogs"; }
    static std::string PalaceTemplatesPath() { return "Templates"; }
};
