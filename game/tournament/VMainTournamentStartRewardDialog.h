// What joining a tournament has given. Nobody opens it yet: the ranking gives that as a chest.
#pragma once
#include "game/activities/chests/VChestRewardItem.h"
#include "game/shell/popup/VMainGiftDialog.h"

class VMainTournamentStartRewardDialog : public VMainGiftDialog {
public:
    void Init(const List<VChestRewardItem>& rewardDatas);
};
