// Welcomes a player who was away. Closing it claims his gift.
#pragma once
#include "game/ui/VGameDialogBase.h"
#include "game/ui/rewards/VSimpleRewardItem.h"

class VMainPlayerBackDialog : public VGameDialogBase {
public:
    void InitUI();
    void OnClose() override;

private:
    void ClaimReward() const;
    NODES(VSimpleRewardItem, icons);
};
