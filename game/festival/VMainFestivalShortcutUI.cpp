#include "game/festival/VMainFestivalShortcutUI.h"

#include "game/festival/GoToFestivalRoom.h"
#include "game/festival/VFestivalHelper.h"
#include "game/home/chapters/VRoomChapterHelper.h"
#include "game/home/records/VRoomData.h"
#include "game/resources/VResourceManagerEx.h"
#include "game/runtime/Clocks.h"
#include "game/runtime/RoutineExtensions.h"
#include "game/runtime/VTimeUtils.h"
#include "game/ui/text/VLocalizeLabel.h"

TYPE_NAME(VMainFestivalShortcutUI, "VMainFestivalShortcutUI");

static std::string shownFestival() {
    const std::string running = VFestivalHelper::CurrentRunningFestival();
    return running.empty() ? VFestivalHelper::LatestFestival() : running;
}

void VMainFestivalShortcutUI::Wake() {
    Listen(VResourceManagerEx::ResourceUpdateChange, [this](auto task, auto&&) {
        if (!_visible || !_download.Hear(*task)) return;
        ShowDownload();
        if (_download.AreAllHere()) RefreshFestivalCanUnlockFurSign();
    });
    RefreshFestivalShortcutUi();
}

void VMainFestivalShortcutUI::On(GameEvents::StoryEnd&) {
    auto refresh = [this] {  // not by a Delay: while the button is hidden that would not come
        if (!gone()) RefreshFestivalShortcutUi();
    };
    RoutineExtensions::DoDelay(own(refresh), 0.1);
}

void VMainFestivalShortcutUI::RefreshFestivalShortcutUi() {
    auto room = VRoomChapterHelper::OwnShownRoom();
    if (room && room->IsOfType("festival") && CheckShowRedPoint()) SaveRedPointNextDayTime();
    _visible =
        room && (room->IsOfType("main") || room->IsOfType("pet")) && VFestivalHelper::ShouldShowFestivalRoomShortcut();
    object->SetActive(_visible);
    _wasHinted = false;
    if (_visible) {
        auto half = [](const std::string& bundle) {
            return BundleShares::Part(bundle, 0.5f, VFestivalHelper::IsBundleDownloaded(bundle));
        };
        _download.Follow({half(Format("room{0}", VFestivalHelper::GetFestivalLastUnlockRoomId(shownFestival()))),
                          half(VFestivalHelper::BundlesOf(shownFestival()).back())});  // that of its house
        ShowDownload();
        RefreshFestivalCanUnlockFurSign();
        auto festival = HouseQueries::GetFestivalByFestivalId(shownFestival());
        VLocalizeLabel::SetText(festivalDesc, festival->RoomButtonName);
        festivalIcon->sprite = festival->FestivalIcon;
    }
    Send<GameEvents::RefreshFestivalShortcutUI>();
}

void VMainFestivalShortcutUI::ShowDownload() {
    festivalDownloadProgress->fill = _download.Fill();
    festivalDownloadGo->SetActive(!_download.AreAllHere());
}

void VMainFestivalShortcutUI::RefreshFestivalCanUnlockFurSign() {
    const int count = VFestivalHelper::GetFestivalCanUnlockCount(shownFestival());
    canUnlockFurSign->SetActive(false);
    _signAppears.Stop();
    if (count == 0 || !_download.AreAllHere()) return;
    _signAppears = Delay(1, [this, count] {
        canUnlockFurNumText->text = std::to_string(count);
        canUnlockFurSign->SetActive(true);
    });
}

void VMainFestivalShortcutUI::OnMainRoomToFesivalRoom() {
    Log::Info("OnMainRoomToFesivalRoom");
    GoToFestivalRoom(VFestivalHelper::GetFestivalLastUnlockRoomId(shownFestival()), true);
}

// ---- a hint a day ----
static std::string hintKey() {
    return Format("Festival_Red_Point_Next_Day_Time_{0}", VFestivalHelper::CurrentRunningFestival());
}

bool VMainFestivalShortcutUI::CheckShowRedPoint() {
    return Clocks::LeftOf(VTimeUtils::One_Day_Second, PhoneTime(Preferences.GetInt(hintKey())) - PhoneTime::Now()) == 0;
}

// Not while the badge shows that he could buy something there.
void VMainFestivalShortcutUI::PlayHint() {
    if (!_visible || _wasHinted || !CheckShowRedPoint() ||
        VFestivalHelper::GetFestivalCanUnlockCount(shownFestival()) > 0 ||
        VFestivalHelper::CheckFestivalLastUnlockRoomDecorated(shownFestival()))
        return;
    _wasHinted = true;
    PlayAnimation("main_roomicon_tips");
}

void VMainFestivalShortcutUI::SaveRedPointNextDayTime() {
    Preferences.SetInt(hintKey(), (PhoneTime::Now() + VTimeUtils::One_Day_Second).Number());
}
