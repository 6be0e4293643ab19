#pragma once
#include "engine/ui/Image.h"
#include "game/tables/defs/VTableStoryMail.h"
#include "game/ui/VGameDialogBase.h"

// A letter, with the gift that came in it.
class VStoryMailDialog : public VGameDialogBase {
public:
    void Init(Row<VTableStoryMail::Entry> mail);
    void OnClose() override;

private:
    NODE(Image, imgMail, imgReward);
    NODE(Text, txtTitle, txtTo, txtContent, txtFrom, txtRewardCount);
    NODE(SceneObject, goReward);
};
