#include "game/shell/settings/VMainLanguageDialog.h"

#include "game/runtime/GameUtils/Text.h"
#include "game/runtime/VGameSettings.h"

TYPE_NAME(VMainLanguageDialog, "Main_Language_Dialog");

static bool isSupported(const std::string& code) { return VLocalizationManager::Instance()->IsLanguageSupported(code); }

void VMainLanguageDialog::Wake() {
    for (auto& button : languageButtons->Children()) {
        const std::string code = Upper(button->name);
        button->FindBelow("not_open")->SetActive(!isSupported(code));
        button->FindBelow("chose")->SetActive(code == VGameSettings::Instance()->currentLanguage());
        Listen(button->Get<Button>()->onClick, [this, button] { OnLanguage(button); });
    }
}

void VMainLanguageDialog::OnLanguage(const Ref<SceneObject>& button) {
    const std::string code = Upper(button->name);
    if (code == VGameSettings::Instance()->currentLanguage()) return;
    if (!isSupported(code)) return GameUtils::Prompt("TID_CODE_LANGUAGE_COMING");
    VGameSettings::Instance()->SetCurrentLanguage(code);
    for (auto& each : languageButtons->Children()) each->FindBelow("chose")->SetActive(each == button);
    GameUtils::Prompt("TID_UI_CHANGE_LANGUAGE_SUCCEED");
    CloseDialog();
}
