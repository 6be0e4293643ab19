#include "game/activities/quests/VDailyTaskItem.h"

#include "game/activities/quests/VDailyTaskData.h"
#include "game/playerdata/VUserData.h"
#include "game/resources/VResourceManager.h"
#include "game/tables/VGameTableTools.h"
#include "game/ui/text/VLocalizeLabel.h"

TYPE_NAME(VDailyTaskItem, "VDailyTaskItem");

void VDailyTaskItem::Init(Row<VTableDailyQuest::Entry> cfg) {
    _cfg = cfg;
    RefreshUI();
}

void VDailyTaskItem::On(GameEvents::DailyTaskListRefresh& e) {
    if (_cfg && _cfg->Id == e.taskId) RefreshUI();
}

void VDailyTaskItem::RefreshUI() {
    const VDailyTaskData& record = *VUserData::Current()->dailyTaskData;
    imgTaskIcon->sprite = VResourceManager::CreateSync<Sprite>(_cfg->Icon);
    VLocalizeLabel::SetText(txtTaskDesc, _cfg->Desc, _cfg->Param);
    txtProgress->text = Format("{0}/{1}", record.GetProgress(_cfg->Id), _cfg->Param);

    const bool isDone = record.IsDailyTaskAcommplished(_cfg->Id);
    const bool isPaid = record.IsDailyTaskClaimed(_cfg->Id);
    goTaskExecuting->SetActive(!isDone && !isPaid);
    goTaskDone->SetActive(isDone && !isPaid);
    goTaskClaimed->SetActive(isPaid);
    btnGoButton->SetActive(!_cfg->RelevantDialog.empty());
    imgOngoing->SetActive(_cfg->RelevantDialog.empty());

    goReward->SetActive(_cfg->RewardActivity != 0);
    txtRewardActivity->text = std::to_string(_cfg->RewardActivity);
    const bool hasItem = bool(VTableManager::GetItemByID(_cfg->RewardItem1));
    goItem->SetActive(hasItem);
    if (!hasItem) return;
    imgItem->sprite = VResourceManager::CreateSync<Sprite>(VGameTableTools::GetItemIcon(_cfg->RewardItem1));
    txtItem->text = std::to_string(_cfg->RewardItemNum1);
}

void VDailyTaskItem::OnClaim() {
    Send(GameEvents::CheckUserOffline::Create(loose([taskId = _cfg->Id](bool isOnline) {
        if (!isOnline) return;
        Send(GameEvents::ClaimDailyTaskActivity::Create(taskId));
        Send(GameEvents::PlaySound::Create("ui_quest_reward"));
    })));
}
