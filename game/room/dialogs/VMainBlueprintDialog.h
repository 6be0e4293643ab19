// A room's blueprint, which turns into the room as it may become.
#pragma once
#include "game/ui/VGameDialogBase.h"

class VMainBlueprintDialog : public VGameDialogBase {
public:
    void Init(std::string spr0, std::string spr1);
    void OnClose() override;

private:
    void Start() override { PlaySound("ui_blueprint_show"); }

    NODE(Image, imgBg0, imgBg1);

    double _openTime = 0;
};
