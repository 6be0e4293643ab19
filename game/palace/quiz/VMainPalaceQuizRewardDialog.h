// What the day's answers have won. A tap on the screen leads on, to the palace's map.
#pragma once
#include "game/ui/rewards/VCommonGetRewardFullDialog.h"

class VMainPalaceQuizRewardDialog : public VCommonGetRewardFullDialog {
public:
    void Init(const List<VChestRewardItem>& list, const std::string& slot, Callback<> callback) override;
    CLICK(OnClickShare);
    CLICK(OnTapContinue);

private:
    void EnterPalace();

    NODE(Text, TitleLabel, DescLabel, TapContinueLabel);
    NODE(SceneObject, ShareButton, closeButton);
    bool _leadsToPalace = false;
};
