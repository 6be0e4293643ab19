#include "game/activities/quests/QuestPage.h"

#include "game/activities/quests/VDailyTaskData.h"
#include "game/activities/quests/VDailyTaskItem.h"
#include "game/ads/VRvType.h"
#include "game/playerdata/VUserData.h"
#include "game/runtime/GameUtils/Data.h"
#include "game/runtime/GameUtils/Text.h"
#include "game/tables/VGameTableTools.h"
#include "game/ui/text/VLocalizeLabel.h"

void QuestPage::Init() {
    if (std::exchange(_initialized, true)) {
        for (auto& chest : object->GetBelow<VDailyTaskChestItem>()) chest->UpdateAnimation();
        return;
    }
    InitTaskList(true);
    ShowPoints();
    ShowResetTimes();
    Send(GameEvents::VGA_PrepareRvForRvType::Create(VRvType::addDailyReward));
}

void QuestPage::Enabled() {
    _eachSecond.Stop();
    _eachSecond = Repeat(1, [this] { ShowResetTimes(); });
}

void QuestPage::Frame() {
    if (_dailyActivityAnim) _dailyActivityAnim->Update();
    FadeBottom->SetActive(loopListView->NormalizedPosition(1) > 0.05f);
}

void QuestPage::On(GameEvents::DailyTaskActivityRefreshed&) {
    if (_initialized) ShowPoints();
}

void QuestPage::On(GameEvents::DailyTaskListRefreshAll&) {
    if (_initialized) InitTaskList(false);
}

void QuestPage::ShowPoints() { InitDailyActivity(); }

void QuestPage::ShowResetTimes() {
    VLocalizeLabel::SetText(txtDailyActivityRefreshTime, "TID_CODE_DAILY_QUEST_RESET_TOMORROW",
                            VDailyTaskData::NextLocalDailyRefreshDate().Text("HH:mm"));
}

// ---- the list ----

void QuestPage::InitTaskList(bool create) {
    const VDailyTaskData& record = *VUserData::Current()->dailyTaskData;
    _sortedDailyTasks = VGameTableTools::GetDailyTasksForLevel();
    std::ranges::stable_sort(_sortedDailyTasks, {}, [&](auto& quest) {
        return std::tuple(record.IsDailyTaskClaimed(quest->Id), !record.IsDailyTaskAcommplished(quest->Id),
                          quest->Order);
    });
    if (create)
        loopListView->Init(_sortedDailyTasks.Count(),
                           [this](ListView& list, int index) { return OnGetItemByIndex(list, index); });
    else
        loopListView->RefreshAllShown();
}

Shared<ListRow> QuestPage::OnGetItemByIndex(ListView& listView, int index) const {
    if (!_sortedDailyTasks.Has(index)) return nullptr;
    auto row = listView.NewRow("dailyTaskItem");
    row->object->Get<VDailyTaskItem>()->Init(_sortedDailyTasks[index]);
    return row;
}

void QuestPage::On(GameEvents::DailyTaskFilter& e) {
    if (std::exchange(_hasGone, true)) return;
    const std::string& dialog = e.cfg->RelevantDialog;
    Callback<> go = loose([quest = e.cfg] { Send(GameEvents::DailyTaskGo::Create(quest)); });
    if (GameUtils::IsConfigStringNull(dialog)) {
        go();  // opens nothing: the quest names no dialog
        Send(GameEvents::CloseManageDialog::Create({}, false));
    } else if (dialog == "Main_Brand_System_Dialog") {
        Send(BrandEvents::LoadBrandResAndDo::Create(loose([go](bool isReady) {
            Send(GameEvents::CloseManageDialog::Create(isReady ? go : Callback<>(), false));
            if (!isReady) GameUtils::Prompt("TID_CODE_BRAND_DOWNLOADING");
        })));
    } else {
        Send(GameEvents::CloseManageDialog::Create(go, dialog == "Game_Start_Dialog"));
    }
}

// ---- the bar: it is as long as all points of the day ----

void QuestPage::InitDailyActivity() {
    const VDailyTaskData& record = *VUserData::Current()->dailyTaskData;
    int possible = 0;
    for (auto quest : VGameTableTools::GetDailyTasksForLevel()) possible += quest->RewardActivity;
    auto shareOf = [&](int points) {
        return std::min(1.f, static_cast<float>(points) / static_cast<float>(std::max(possible, 1)));
    };

    for (auto chest : VGameTableTools::GetDailyActivityChestItems()) {
        auto& widget = dailyChests[chest->Id];
        if (!widget) {
            widget = VSimpleRewardItemExtension::Create(dailyChestTemplate, dailyChestTemplate->object->Parent());
            widget->object->position = {shareOf(chest->RequestNum) * BAR_LENGTH,
                                        dailyChestTemplate->object->position.y};
        }
        widget->SetChestState(record.IsDailyChestOpenable(chest->Id), record.IsDailyChestOpened(chest->Id), chest);
    }
    CountPointsUpTo(record.DailyActivity());
    imgDailyActivityFg->fill = shareOf(record.DailyActivity());
}

void QuestPage::CountPointsUpTo(int points) {
    if (_dailyActivityAnim) {
        if (_dailyActivityAnim->Current() < points) PlayObjectAnimation(txtDailyActivity->object, "fx_num_add");
        return _dailyActivityAnim->ChangeTo(points);
    }
    _dailyActivityAnim.emplace(NumberAnim::IncType::VALUE, "###,###", 0, UINT32_MAX, points);
    _dailyActivityAnim->AddUIText(txtDailyActivity);
    _dailyActivityAnim->SetSpeed(1);
}
