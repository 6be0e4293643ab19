// Announces a season and leads into the pass.
#pragma once
#include "game/ui/VGameDialogBase.h"

class VMainBattlePassStartDialog : public VGameDialogBase {
public:
    CLICK(OnOpen);

private:
    void Start() override;

    NODE(Text, title, buttonDesc);
    OPTIONAL_NODE(Image, avatar, avatarFrame);
};
