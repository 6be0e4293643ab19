// The dialog stack.
// NOT THERE YET: only a list of dialogs.
#pragma once
#include "engine/scene/Template.h"
#include "game/ui/VCommonPromptLayer.h"
#include "game/ui/VGameDialogBase.h"

class VUIManager {
public:
    // The class is the one that the name is registered for, else the one that the opener expects.
    template <class T> static Ref<T> PushDialog(const std::string& name) {
        auto expected = [](SceneObject& o) -> Component* { return o.GetOrAdd<T>().get(); };
        return Push(name, expected).template as<T>();
    }
    static bool PopDialog(Ref<VGameDialogBase> dialog);
    static Ref<VGameDialogBase> GetTop() { return dialogs.empty() ? nullptr : dialogs.back(); }
    static inline List<Ref<VGameDialogBase>> dialogs;  // bottom first
    static Ref<SceneObject> LoadTemplateToFront(const std::string& /*name*/) { return nullptr; }
    static inline Ref<VCommonPromptLayer> CommonPromptLayer;

private:
    static Ref<VGameDialogBase> Push(const std::string& name, engine::AddComponent expected);
};
