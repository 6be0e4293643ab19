// A button for each language. The name of its object is the language's code.
#pragma once
#include "game/ui/VGameDialogBase.h"

class VMainLanguageDialog : public VGameDialogBase {
public:
    void OnLanguage(const Ref<SceneObject>& button);

private:
    void Wake() override;
    NODE(SceneObject, languageButtons);
};
