#include "game/activities/pass/VBattlePassNoticeButton.h"

#include "game/activities/pass/VBattlePassHelper.h"
#include "game/resources/VResourceManagerEx.h"
#include "game/runtime/GameUtils/Text.h"
#include "game/ui/text/VLocalizeLabel.h"

TYPE_NAME(VBattlePassNoticeButton, "VBattlePassNoticeButton");

void VBattlePassNoticeButton::Start() {
    Listen(VResourceManagerEx::ResourceUpdateChange,
           [this](Shared<VUpdateTask> task, std::string) { ShowDownload(*task); });
    Init();
}

void VBattlePassNoticeButton::On(GameEvents::ActivityStateUpdated& e) {
    if (e.activityTag == VBattlePassHelper::ActivityTag) Init();
}

void VBattlePassNoticeButton::Init() {
    const bool isPrenoticing = VBattlePassHelper::IsAnyBattlePassPrenoticing();
    object->SetActive(isPrenoticing);
    timeNode->SetActive(true);
    downloadNode->SetActive(false);
    downloadBar->fill = 0;
    if (!isPrenoticing) return;
    if (!_ticks.Running()) _ticks = Repeat(1, [this] { UpdateCountdown(); });
    UpdateCountdown();
}

void VBattlePassNoticeButton::UpdateCountdown() {
    const int seconds = std::max(0, VBattlePassHelper::BattlePassPrenoticeCountdown());
    VLocalizeLabel::SetText(timeLable, GameUtils::DurationToHMSOrDayUnified(seconds));
}

void VBattlePassNoticeButton::ShowDownload(const VUpdateTask& task) {
    if (!task.UserData || task.UserData->AssetBundleName.FullName() != VBattlePassHelper::GetCurBattlePassBundleName())
        return;
    const bool isUnderWay = task.Status == VTaskStatus::Start || task.Status == VTaskStatus::Doing;
    if (task.Status != VTaskStatus::Done) downloadBar->fill = isUnderWay ? task.Progress : 0;
}
