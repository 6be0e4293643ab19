#pragma once
#include "game/story/dialogs/VStoryDialogBase.h"

// A page of a story in front of a room's blueprint.
class VStoryDialog7 : public VStoryDialogBase {
public:
    void Init(StoryRow story, StepRow cfg, const List<Box>& highlightRects, bool newPhotoGot) override;
    void OnClose() override;

private:
    void Start() override { PlaySound("ui_blueprint_in"); }
    void Removed() override;

    NODE(Image, bg0, bg1);
};
