// The player's data needs a newer client: there is no way around the update.
#pragma once
#include "game/ui/VGameDialogBase.h"

class VMainEditionErrorDialog : public VGameDialogBase {
public:
    static constexpr const char* TemplateName = "Main_Edition_Error_Dialog";
    CLICK(ClickUpdate);

private:
    void Wake() override;
    void OnBackKey() override {}
    NODE(SceneObject, AndroidRoot, iOSRoot);
};
