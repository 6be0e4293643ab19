#include "game/festival/VMainFestivalShortcutUI.h"

#include "game/festival/GoToFestivalRoom.h"
#include "game/festival/VFestivalHelper.h"
#include "game/home/chapters/VRoomChapterHelper.h"
#include "game/home/records/VRoomData.h"
#include "game/runtime/RoutineExtensions.h"
#include "game/runtime/VTimeUtils.h"
#include "game/ui/text/VLocalizeLabel.h"

TYPE_NAME(VMainFestivalShortcutUI, "VMainFestivalShortcutUI");

static std::string shownFestival() {
    const std::string running = VFestivalHelper::CurrentRunningFestival();
    return running.empty() ? VFestivalHelper::LatestFestival() : running;
}

void VMainFestivalShortcutUI::Wake() { RefreshFestivalShortcutUi(0); }

void VMainFestivalShortcutUI::On(GameEvents::StoryEnd&) {
    RoutineExtensions::DoDelay(own([this] {
                                   if (!gone()) RefreshFestivalShortcutUi(0);
                               }),
                               0.1);
}

void VMainFestivalShortcutUI::RefreshFestivalShortcutUi(float badgeDelay) {
    auto room = VRoomChapterHelper::OwnShownRoom();
    if (room && room->IsOfType("festival") && CheckShowRedPoint()) SaveRedPointNextDayTime();
    _visible =
        room && (room->IsOfType("main") || room->IsOfType("pet")) && VFestivalHelper::ShouldShowFestivalRoomShortcut();
    object->SetActive(_visible);
    if (_visible) {
        RefreshFestivalCanUnlockFurSign(badgeDelay);
        auto festival = HouseQueries::GetFestivalByFestivalId(shownFestival());
        if (festival && festivalDesc) VLocalizeLabel::SetText(festivalDesc, festival->RoomButtonName);
    }
    Send<GameEvents::RefreshFestivalShortcutUI>();
}

void VMainFestivalShortcutUI::RefreshFestivalCanUnlockFurSign(float badgeDelay) {
    const int count = VFestivalHelper::GetFestivalCanUnlockCount(shownFestival());
    canUnlockFurSign->SetActive(false);
    if (count == 0) return;
    Delay(badgeDelay + 1, [this, count] {
        canUnlockFurNumText->text = std::to_string(count);
        canUnlockFurSign->SetActive(true);
    });
}

void VMainFestivalShortcutUI::OnMainRoomToFesivalRoom() {
    GoToFestivalRoom(VFestivalHelper::GetFestivalLastUnlockRoomId(shownFestival()), true);
}

// ---- a hint a day ----
static std::string hintKey() {
    return Format("Festival_Red_Point_Next_Day_Time_{0}", VFestivalHelper::CurrentRunningFestival());
}
static int localNow() { return VTimeUtils::LocalTimeToTimeStamp(VTimeUtils::GetLocalNow()); }

bool VMainFestivalShortcutUI::CheckShowRedPoint() { return localNow() >= Preferences.GetInt(hintKey(), -1); }
void VMainFestivalShortcutUI::SaveRedPointNextDayTime() {
    Preferences.SetInt(hintKey(), localNow() + VTimeUtils::One_Day_Second);
}
