#include "game/palace/map/VPalaceButton.h"

#include "game/activities/luckydraw/VLuckyDrawHelper.h"
#include "game/palace/VPalaceData.h"
#include "game/palace/VPalaceDialogHelper.h"
#include "game/palace/VPalaceHelper.h"
#include "game/palace/VPalaceStoryHelper.h"
#include "game/resources/VResourceManagerEx.h"
#include "game/resources/download/VUpdateTask.h"
#include "game/runtime/GameUtils/Text.h"
#include "game/runtime/VGameRuntime.h"

TYPE_NAME(VPalaceButton, "VPalaceButton");

using Palaces = VPalaceHelper;

void VPalaceButton::Start() {
    Listen(VResourceManagerEx::ResourceUpdateChange,
           [this](Shared<VUpdateTask> task, std::string) { OnResourceUpdateChange(*task); });
    Repeat(1, [this] { UpdateCountdown(); });
    Init();
}

void VPalaceButton::Init() {
    const bool isShown = Palaces::IsPalaceRunning() || Palaces::IsPalacePreNotice();
    object->SetActive(isShown);
    if (!isShown) return;
    if (auto palace = VTableManager::GetPalaceByID(Palaces::CurPalaceId()))
        iconImage->sprite = Palaces::IsPalaceRunning() ? palace->Icon : palace->PreviewIcon;
    downloadNode->SetActive(Palaces::IsPalaceRunning() && FindDownloads());
    UpdateCountdown();
    CheckNewChapterHint();
}

// ---- what it says ----
void VPalaceButton::UpdateCountdown() {
    const int untilEnd = Palaces::IsPalaceRunning() ? Palaces::CurrentPalaceEndCountdown() : 0;
    const bool endIsNear = untilEnd <= VGameRuntime::GameConfig()->PalaceCountdownShow * 3600;
    ShowTime(openTimeNode, openTxtTime, endIsNear && !downloadNode->ActiveItself() ? untilEnd : 0);
    ShowTime(preTimeNode, preTextTime, Palaces::IsPalacePreNotice() ? Palaces::CurrentPalaceStartCountDown() : 0);
}

void VPalaceButton::ShowTime(const Ref<SceneObject>& node, const Ref<Text>& label, int seconds) {
    node->SetActive(seconds > 0);
    if (seconds > 0) label->text = GameUtils::DurationToHMSOrDayUnified(seconds);
}

void VPalaceButton::CheckNewChapterHint() {
    const bool hasNewChapter =
        Palaces::IsPalaceRunning() && !Palaces::PalaceData().GetNewRunningPalaceChapters().empty();
    newHintObj->SetActive(hasNewChapter);
    redTipObj->SetActive(!hasNewChapter && (Palaces::QuerySubLineOpenableStatus() || VLuckyDrawHelper::CanLottery()));
}

// ---- what is still being fetched ----
bool VPalaceButton::FindDownloads() {
    const int palaceId = Palaces::CurPalaceId();
    auto chapter = Palaces::GetNewestRunningPalaceChapter();
    const int chapterId = chapter ? chapter->PalaceChapterId() : -1;
    auto part = [](std::string bundle, float weight, bool isHere) {
        return Download{std::move(bundle), weight, isHere ? 1.f : 0.f};
    };
    _downloads = {
        part(Palaces::GetPalaceBundleName(palaceId), 0.4f, Palaces::IsPalaceResourceDownloadedOrReady(palaceId, false)),
        part(Palaces::GetPalaceChapterBundleName(chapterId), 0.4f,
             !chapter || Palaces::IsPalaceChapterResourceDownloadedOrReady(chapterId, false)),
        part(Palaces::GetFirstPalaceChapterHouseBundleName(palaceId), 0.1f,
             Palaces::IsCurFirstChapterHouseResourceDownloadedOrReady(false)),
        part(Palaces::CollectionBundleName(), 0.1f, Palaces::IsCollectionResourceDownloadedOrReady(false, palaceId))};
    float all = 0;
    for (const Download& download : _downloads) all += download.weight * download.progress;
    progressImg->fill = all;
    return all < 0.999f;
}

void VPalaceButton::OnResourceUpdateChange(const VUpdateTask& task) {
    if (!object->Active() || !downloadNode->ActiveItself() || !task.UserData) return;
    if (task.Status == VTaskStatus::Done) return Init();
    float all = 0;
    for (Download& download : _downloads) {
        if (download.bundle == task.UserData->AssetBundleName.FullName()) download.progress = task.Progress;
        all += download.weight * download.progress;
    }
    progressImg->fill = all;
}

// ---- the way in ----
void VPalaceButton::OnClickIcon() {
    auto showPreview = [] { VPalaceDialogHelper::ShowPreviewsDialog(); };
    if (Palaces::IsPalacePreNotice()) return showPreview();
    if (!Palaces::IsPalaceRunning()) return;
    const int chapterId = Palaces::CheckCurEnterResourceDownloadedOrReady(true, false);
    if (chapterId < 1) return showPreview();
    if (VPalaceStoryHelper::IsPassPalaceStartStory(Palaces::CurPalaceId()))
        return Send(PalaceEvents::EnterPalaceMain::Create(PalaceEvents::PalaceEnterReason::HOME, chapterId, {}, true));
    auto answered = [=](bool isPlaying) {
        if (!isPlaying) showPreview();
    };
    Send(GameEvents::CheckTriggerPalaceEventStartStory::Create(Palaces::CurPalaceId(), chapterId, loose(answered)));
}
