// Explains the style points of the current room.
#pragma once
#include "game/ui/VGameDialogBase.h"

class VMainBeautyDetailDialog : public VGameDialogBase {
public:
    void Init();
    CLICK(OnHelp);
    CLICK(OnRank);
    CLICK(OnClickFestivalKeep);

private:
    // A festival can end while the dialog is open, so ShowFestivalKeeping has to cope with a call
    // at that moment, and not only while the dialog is being set up.
    ON(GameEvents::FestivalEnd) { ShowFestivalKeeping(); }
    void ShowFestivalKeeping();

    NODE(SceneObject, goDecorated, goNotDecorated, ButtonRank, festivalReserveGo);
    NODE(Image, imgDecorated, imgNotDecorated);
    NODE(Text, txtBeautyProgress, txtBeautyDesc, txtFurProgress, txtFurAllCollected);
};

class VMainBeautyHelpDialog : public VGameDialogBase {
    void Start() override;

    NODE(Text, txt1, txt2);
};
