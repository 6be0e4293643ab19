#include "game/shell/start/VMainVersionUpdateDialog.h"

#include "game/shell/start/StorePage.h"
#include "game/shell/start/VersionUpdate.h"

TYPE_NAME(VMainVersionUpdateDialog, "Main_Recommend_Update_Dialog");
TYPE_NAME(VMainVersionUpdateDialog, "Main_Compel_Update_Dialog");

void VMainVersionUpdateDialog::SetShowInfo(const VJson::VersionUpdateContent& content) {
    bool rewarded = !content.update_rewards.empty();
    objWithReward->SetActive(rewarded);
    objWithoutReward->SetActive(!rewarded);
    title->text = content.version_update_title;
    (rewarded ? infoShowTextWithReward : infoShowTestWithoutReward)->text = content.version_update_content;
    if (!rewarded) return;
    auto [id, count] = content.update_rewards[0];
    auto item = VTableManager::GetItemByID(id);
    if (id > 0 && item && !item->Icon.empty() && count > 0) rewardItem->Init(id, count);
}

void VMainVersionUpdateDialog::OnUpdate() { OpenStorePage(); }
