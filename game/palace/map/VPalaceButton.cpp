#include "game/palace/map/VPalaceButton.h"

#include "game/activities/luckydraw/VLuckyDrawHelper.h"
#include "game/palace/VPalaceData.h"
#include "game/palace/VPalaceDialogHelper.h"
#include "game/palace/VPalaceHelper.h"
#include "game/palace/VPalaceStoryHelper.h"
#include "game/palace/VisiblePalace.h"
#include "game/resources/VResourceManagerEx.h"
#include "game/resources/download/VUpdateTask.h"
#include "game/runtime/GameUtils/Text.h"
#include "game/shell/maindialog/HomeButton.h"

TYPE_NAME(VPalaceButton, "VPalaceButton");
static const HomeButton palaceButton("Button-palace", HomeColumn::RightBottom, 10,
                                     &VisiblePalace::GetPalaceShowIconMinLevel);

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
    FindDownloads();
    downloadNode->SetActive(Palaces::IsPalaceRunning() && !_download.AreAllHere());
    UpdateCountdown();
    CheckNewChapterHint();
}

// ---- what it says ----
void VPalaceButton::UpdateCountdown() {
    ShowTime(openTimeNode, openTxtTime, downloadNode->ActiveItself() ? 0 : Palaces::SecondsToNearEnd());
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
void VPalaceButton::FindDownloads() {
    const int palaceId = Palaces::CurPalaceId();
    auto chapter = Palaces::GetNewestRunningPalaceChapter();
    _download.Follow({{Palaces::GetPalaceBundleName(palaceId), 0.4f},
                      {chapter ? Palaces::GetPalaceChapterBundleName(chapter->PalaceChapterId()) : "", 0.4f},
                      {Palaces::GetFirstPalaceChapterHouseBundleName(palaceId), 0.1f},
                      {Palaces::GetCollectionBundleName(palaceId), 0.1f}});
    progressImg->fill = _download.Fill();
}

void VPalaceButton::OnResourceUpdateChange(const VUpdateTask& task) {
    if (!object->ActiveItself() || !downloadNode->ActiveItself() || !task.UserData) return;
    if (task.Status == VTaskStatus::Done) return Init();
    if (_download.Hear(task)) progressImg->fill = _download.Fill();
}

// ---- the way in ----
void VPalaceButton::OnClickIcon() {
    auto showPreview = [] { VPalaceDialogHelper::ShowPreviewsDialog(); };
    if (Palaces::IsPalacePreNotice()) return showPreview();
    if (!Palaces::IsPalaceRunning()) return;
    const int chapterId = Palaces::CheckCurEnterResourceDownloadedOrReady(true, false);
    if (chapterId < 1) return showPreview();
    if (VPalaceStoryHelper::IsPassPalaceStartStory(Palaces::CurPalaceId()))
        return Send(PalaceEvents::EnterPalaceMain::Create(PalaceEvents::PalaceEnterReason::HOME, chapterId));
    auto answered = [=](bool isPlaying) {
        if (!isPlaying) showPreview();
    };
    Send(GameEvents::CheckTriggerPalaceEventStartStory::Create(Palaces::CurPalaceId(), chapterId, loose(answered)));
}
