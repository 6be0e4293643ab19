// After furniture of the palace was won: leads to its room, when that place is furnished already.
#pragma once
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/ui/VGameDialogBase.h"

class VMainPalaceFurnitureGotoDialog : public VGameDialogBase {
public:
    static constexpr const char* TemplateName = "Main_Palace_Furniture_Goto_Dialog";
    static void Show(int itemId);  // the furniture, as an item
    CLICK(OnBtnDecoration);

private:
    void Init(int furnitureId);  // the id of its item
    NODE(Image, furnitureIcon);
    NODE(Text, desc, btnDesc);
    int _checkRoomId = -1;
    bool _ownedFurGroup = false;
};
