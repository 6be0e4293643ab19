#include "game/tournament/VMainTournamentStartRewardDialog.h"

TYPE_NAME(VMainTournamentStartRewardDialog, "Main_Tournament_Start_Reward_Dialog");

void VMainTournamentStartRewardDialog::Init(const List<VChestRewardItem>& rewardDatas) {
    List<VRewardData> rewards;
    for (const VChestRewardItem& reward : rewardDatas) rewards.push_back({reward.ItemEntry, reward.Count});
    VMainGiftDialog::Init(rewards);
}
