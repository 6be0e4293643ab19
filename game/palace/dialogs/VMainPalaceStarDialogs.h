// What the stars of the palace are for, and where there are more of them.
#pragma once
#include "engine/ui/Image.h"
#include "game/ui/VGameDialogBase.h"

class VMainPalaceStarHelpDialog : public VGameDialogBase {
public:
    static constexpr const char* TemplateName = "Main_Palace_Star_Help_Dialog";
    void Init();  // for the chapter whose map or room is open

private:
    NODE(Image, chapterHelpImg);
};

// Furniture costs more than he has: leads to the map, whose levels bring stars.
class VMainPalaceGetStarDialog : public VGameDialogBase {
public:
    static constexpr const char* TemplateName = "Main_Palace_Get_Star_Dialog";
    CLICK(OnBtnPlay);
};
