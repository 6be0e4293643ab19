#include "game/activities/quests/VMainDailyQestNotificationDialog.h"

#include "game/ads/VAdLogic.h"
#include "game/playerdata/ItemKind.h"
#include "game/resources/VResourceManager.h"
#include "game/runtime/VGameRuntime.h"
#include "game/story/VStoryLogic.h"
#include "game/ui/VUIManager.h"
#include "game/ui/text/VLocalizeLabel.h"

TYPE_NAME(VMainDailyQestNotificationDialog, "Main_Daily_Quest_Notification_Dialog");
FLY_TARGET(VDailyQuestNotificationTarget);

void VMainDailyQestNotificationDialog::Init(const List<Row<VTableDailyQuest::Entry>>& cfgs, float delay) {
    _secondsToShow = delay;
    _stage = Stage::Shown;
    int points = 0, coins = 0;
    for (auto quest : cfgs) {
        points += quest->RewardActivity;
        if (quest->RewardItem1 == ItemKind::Of(VItemType::COIN).itemId) coins += quest->RewardItemNum1;
    }
    num->text = std::to_string(points);
    coinPrize->SetActive(coins > 0);
    coinNum->text = std::to_string(coins);
    if (cfgs.Count() > 1) {
        VLocalizeLabel::SetText(title, "TID_CODE_MANY_DAILY_QUEST_HAVE_BEEN_FINISHED_TITLE", cfgs.Count());
        VLocalizeLabel::SetText(DESC, "TID_CODE_MANY_DAILY_QUEST_HAVE_BEEN_FINISHED_DESC");
        return;
    }
    VLocalizeLabel::SetText(title, "TID_CODE_A_DAILY_QUEST_HAVE_BEEN_FINISHED");
    VLocalizeLabel::SetText(DESC, cfgs[0]->Desc, cfgs[0]->Param);
    icon->sprite = VResourceManager::CreateSync<Sprite>(cfgs[0]->Icon);
}

void VMainDailyQestNotificationDialog::Frame() {
    if (_stage != Stage::Shown || VAdLogic::ShowingAd()) return;
    _secondsShown += Clock::delta;
    if (VStoryLogic::IsRunningOrDue() || VGameRuntime::IsIntroRunning())
        Leave(Stage::Over);
    else if (_secondsShown >= _secondsToShow)
        Pop();
}

void VMainDailyQestNotificationDialog::Leave(Stage how) {
    _stage = how;
    CloseDialog();
}

void VMainDailyQestNotificationDialog::OpenTask() {
    if (_stage == Stage::Shown) Leave(Stage::LeadsToPage);
}

void VMainDailyQestNotificationDialog::PopDialog() {
    if (auto shown = VUIManager::FindDialogByName(TemplateName).as<VMainDailyQestNotificationDialog>()) shown->Pop();
}

void VMainDailyQestNotificationDialog::Pop() {
    if (_stage != Stage::Shown) return;
    const Vector3 from = num->object->WorldPosition();  // the points fly from their number, not from the words
    Leave(Stage::Over);
    FlyPoints(from);
}

void VMainDailyQestNotificationDialog::OnDisappearFinished() {
    VGameDialogBase::OnDisappearFinished();
    if (_stage != Stage::LeadsToPage) return;
    Send<GameEvents::DailyQuestShowChestIcon>();  // no points fly
    Send<GameEvents::DailyQuestNotifyOpen>();
}

void VMainDailyQestNotificationDialog::FlyPoints(Vector3 from) {
    const auto targets = VUIManager::Instance()->object->GetBelow<VDailyQuestNotificationTarget>();
    if (targets.empty()) return;
    const auto target = targets.front();
    auto landed = [target, place = target->GetFlyTarget()->WorldPosition()] {
        if (target) target->PlayAddEffect(place);
        Send(GameEvents::PlaySound::Create("ui_beauty"));
        Send<GameEvents::DailyQuestShowChestIcon>();
    };
    auto points =
        VResourceManager::CreateSync<SceneObject>("Main/FX/fx_add_huoyuedu", VUIManager::Instance()->topUITrans);
    Send(GameEvents::FlyEffectAnim::Create(points, from, target->GetFlyTarget(), loose(landed), false, 0.5f, true));
    Send(GameEvents::PlaySound::Create("ui_beauty_fly_en"));
}
