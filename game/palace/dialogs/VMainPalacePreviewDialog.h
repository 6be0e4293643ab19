// Announces a season of the palace: it is coming, it is open, or it is still on its way to this device.
#pragma once
#include "engine/ui/Text.h"
#include "game/ui/VGameDialogBase.h"

class VMainPalacePreviewDialog : public VGameDialogBase {
public:
    static constexpr const char* TemplateName = "Main_Palace_Preview_Dialog";
    void InitForFTE(const std::string& /*storyId*/) override { _isStoryTrigger = true; }
    void OnClose() override;

private:
    void Start() override { UpdateUi(); }
    ON(PalaceEvents::PalaceStateUpdated) { UpdateUi(); }
    void UpdateUi();

    NODE(Text, descText);
    NODE(SceneObject, openTipObj);
    bool _isStoryTrigger = false;
};
