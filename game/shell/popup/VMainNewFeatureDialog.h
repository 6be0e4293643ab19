// Tells that a feature has opened.
#pragma once
#include "game/ui/VGameDialogBase.h"

class VMainNewFeatureDialog : public VGameDialogBase {
public:
    void Init(Row<VTableNewFeature::Entry> entry);
    void OnAppearFinished() override;
    void OnClose() override;

private:
    NODE(Image, iconImage);
    NODE(Text, titleLabel, descLabel);
    NODE(Button, goToBtn, fullScreenBtn);
    NODE(SceneObject, fullScreenText);

    Row<VTableNewFeature::Entry> _entry;
    bool _appearFinished = false;
};
