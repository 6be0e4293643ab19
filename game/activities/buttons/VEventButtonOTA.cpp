#include "game/activities/buttons/VEventButtonOTA.h"

#include "game/activities/VEventHelper.h"
#include "game/resources/VResourceManagerEx.h"

void VEventButtonOTA::Start() {
    VEventButton::Start();
    Listen<GameEvents::ActivityBundleLoaded>([this](auto& e) {
        if (e.activityTag == ActivityTag() && e.bundleName == BundleName()) UpdateUI();
    });
}

bool VEventButtonOTA::IsBundleReady() const { return VEventHelper::IsReadyOrNotNeeded(BundleName()); }

void VEventButtonOTA::UpdateUI() {
    UnInitDownload();
    const bool isShown = ShouldShowButton();
    object->SetActive(isShown);
    if (!isShown) return StopSchedule();
    Log::Info("[EventButton] ---UpdateUI--Should ShowButton:{0}", object->name);
    const bool countsDown = IsBundleReady() || ForceRefresh();
    TimeNode->SetActive(countsDown);
    DownloadNode->SetActive(!countsDown);
    if (countsDown) {
        UpdateCountDownUI();
        StartSchedule();
        Log::Info("[EventButton] ---UpdateUI--Should Bundle Ready:{0}", object->name);
    } else {
        InitDownload();
        Log::Info("[EventButton] ---UpdateUI--Should Bundle Not Ready:{0}", object->name);
    }
    UpdateOtherUI();
}

void VEventButtonOTA::OnAnimationFinished() {
    VEventButton::OnAnimationFinished();
    UpdateUI();
}

void VEventButtonOTA::InitDownload() {
    SetDownloadProgress(0);
    _downloadListener = Listen(VResourceManagerEx::ResourceUpdateChange,
                               [this](Shared<VUpdateTask> task, std::string) { UpdateDownloadProgress(*task); });
}

void VEventButtonOTA::UnInitDownload() {
    VResourceManagerEx::ResourceUpdateChange -= std::exchange(_downloadListener, 0);
}

void VEventButtonOTA::UpdateDownloadProgress(const VUpdateTask& task) {
    if (BundleName().empty() || !task.UserData || task.UserData->AssetBundleName.FullName() != BundleName()) return;
    if (task.Status != VTaskStatus::Done) {
        const bool isUnderWay = task.Status == VTaskStatus::Start || task.Status == VTaskStatus::Doing;
        return SetDownloadProgress(isUnderWay ? task.Progress : 0);
    }
    SetDownloadProgress(1);
    SetForceRefresh(true);
    UpdateUI();
}

void VEventButtonOTA::OnClick() {
    if (IsBundleReady()) return ClickAction();
    auto isReady = [self = Ref(this)] { return !self || self->IsBundleReady(); };
    Send(GameEvents::ShowDownloadingDetail::Create(isReady, own([this] {
        if (!gone()) OnClick();
    })));
}
