// A red packet of the lottery: he opens it, and sees what the draw has given.
#pragma once
#include "game/ui/VGameDialogBase.h"
#include "game/ui/rewards/VSimpleRewardItem.h"

class VGiftMoneyOpenDialog : public VGameDialogBase {
public:
    static constexpr const char* PrefKeyFirstOpen = "gift_money_open_dialog_first_open";
    void Init(const List<Shared<VJson::reward>>& rewards);
    CLICK(OnClickOpen);

private:
    NODE(SceneObject, goClosed, goOpened, goKoiKeyRoot);
    NODE(Text, txtDescription, txtKoiKey);
    NODE(VSimpleRewardItem, reward);
};
