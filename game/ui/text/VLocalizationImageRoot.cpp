/*
 * Shows the first child whose name begins with the language code and hides the others, at Start
 * and at each change.
 */
#include "game/ui/text/VLocalizationImageRoot.h"

#include "game/runtime/VGameSettings.h"
#include "game/ui/VLocalizationManager.h"

TYPE_NAME(VLocalizationImageRoot, "VLocalizationImageRoot");

void VLocalizationImageRoot::Start() {
    auto manager = VLocalizationManager::Instance();
    Listen(manager->LanguangeChangeEvent, [this](const std::string& code) { OnLanguageChange(code); });
    // Until the manager is ready, the saved language stands in for the current one.
    OnLanguageChange(manager->IsInited() ? manager->CurrentLang() : VGameSettings::GetSavedLanguage());
}

void VLocalizationImageRoot::OnLanguageChange(const std::string& code) {
    auto isInLanguage = [&](const Ref<SceneObject>& child) {
        std::string name = Upper(child->name);
        // "CH" also begins "CHS", so a child "chs_title" is passed over for "CH". Only the name is
        // put in upper case; the code must come so.
        return name.starts_with(code) && !(code == "CH" && name.starts_with("CHS"));
    };
    const List<Ref<SceneObject>> children = object->Children();
    auto chosen = std::ranges::find_if(children, isInLanguage);
    // Without a match the children stay as they are.
    if (chosen == children.end()) return;
    for (auto& child : children) child->SetActive(child == *chosen);
}
