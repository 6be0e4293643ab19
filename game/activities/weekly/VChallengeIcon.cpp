#include "game/activities/weekly/VChallengeIcon.h"

#include "game/activities/VActivityHelper.h"
#include "game/activities/weekly/VChallengeHelper.h"
#include "game/resources/VResourceManagerEx.h"
#include "game/runtime/Clocks.h"
#include "game/runtime/GameUtils/Text.h"

TYPE_NAME(VChallengeIcon, "VChallengeIcon");

using Helper = VChallengeHelper;

void VChallengeIcon::Start() {
    timeNode->SetActive(false);
    downloadNode->SetActive(false);
    downloadBar->fill = 0;
    Listen<ChallengeProps::State>([this](auto& e) { ShowState(e.state, e.remainTime, e.canContinue); });
    Listen(VResourceManagerEx::ResourceUpdateChange, [this](auto task, auto&&) { ShowDownload(task); });
}

void VChallengeIcon::Enabled() {
    Repeat(0.1, [this] { ShowCountdown(); });
}

void VChallengeIcon::ShowState(VPeriodState state, int remainTime, bool isPlayable) {
    _state = state;
    countTime = remainTime;
    countBegin = ServerTime::Now();
    canContinue = isPlayable;
    const bool isOpen = state == VPeriodState::OPEN;
    const std::string sprite = isOpen ? VActivityHelper::GetActivityIcon(Helper::activityTag)
                                      : VActivityHelper::GetActivityPreNoticeIcon(Helper::activityTag);
    if (!sprite.empty()) icon->sprite = sprite;
    redMarkRoot->SetActive(isOpen);
    object->SetActive(isOpen);
    CheckDownloadState(false);
    ShowCountdown();
}

void VChallengeIcon::ShowCountdown() {
    if (_state != VPeriodState::OPEN) return;
    const int left = std::max(0, countBegin + countTime - ServerTime::Now());
    timeLable->text = GameUtils::DurationToHMSOrDayUnified(left);
}

void VChallengeIcon::CheckDownloadState(bool isReady) {
    isReady = isReady || Helper::IsResourceReady();
    downloadNode->SetActive(!isReady);
    timeNode->SetActive(isReady && canContinue);
}

void VChallengeIcon::ShowDownload(const Shared<VUpdateTask>& task) {
    if (!task->UserData || task->UserData->AssetBundleName.FullName() != Helper::BUNDLE_NAME) return;
    if (task->Status == VTaskStatus::Done) return CheckDownloadState(true);
    const bool isUnderWay = task->Status == VTaskStatus::Start || task->Status == VTaskStatus::Doing;
    downloadBar->fill = isUnderWay ? task->Progress : 0;
}
