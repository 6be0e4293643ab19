#include "game/festival/VMainFestivalReserveUI.h"

#include "engine/ui/CanvasGroup.h"
#include "game/events/Ask.h"
#include "game/festival/GoToFestivalRoom.h"
#include "game/festival/VFestivalHelper.h"
#include "game/festival/VMainFestivalRoomNextDialog.h"
#include "game/home/chapters/VRoomChapterHelper.h"
#include "game/home/housereturn/VHouseReturnHelper.h"
#include "game/home/logic/VNewRoomHint.h"
#include "game/home/records/VOwnedHousesData.h"
#include "game/home/records/VRoomData.h"
#include "game/playerdata/VUserData.h"
#include "game/resources/VResourceManager.h"
#include "game/runtime/GameUtils/Text.h"
#include "game/ui/VUIManager.h"
#include "game/ui/widgets/WithoutColours.h"

TYPE_NAME(VMainFestivalReserveUI, "VMainFestivalReserveUI");

static bool isUnlocked(Row<VTableRoom::Entry> room) { return VUserData::Current()->ownedHouses->isRoomUnlocked(room); }

static Row<VTableRoom::Entry> shownFestivalRoom() {
    auto room = VRoomChapterHelper::OwnShownRoom();
    return room && room->IsOfType("festival") ? room->entry() : nullptr;
}

static Row<VTableRoom::Entry> roomBefore(Row<VTableRoom::Entry> room) {
    auto before = room ? HouseQueries::GetUnlockSelfRoomEntry(room->Id) : nullptr;
    return before && !VFestivalHelper::CheckDeprecatedFestivalRoom(before->Id, nullptr) ? before : nullptr;
}

static Row<VTableRoom::Entry> roomAfter(Row<VTableRoom::Entry> room) {
    auto after = room ? VTableManager::GetRoomByID(room->NextRoom) : nullptr;
    return after && !VFestivalHelper::CheckDeprecatedFestivalRoom(after->Id, nullptr) ? after : nullptr;
}

static void showArrow(const Ref<SceneObject>& arrow, Row<VTableRoom::Entry> room) {
    arrow->SetActive(bool(room));
    if (!room) return;
    const bool leadsThere = isUnlocked(room);
    arrow->GetOrAdd<CanvasGroup>()->alpha = leadsThere ? 1 : 200 / 255.f;
    for (const auto& image : arrow->GetBelow<Image>()) ShowWithoutColours(image, !leadsThere);
}

void VMainFestivalReserveUI::UpdateUi() {
    Room room = shownFestivalRoom(), next = roomAfter(room);
    showArrow(leftGo, roomBefore(room));
    showArrow(rightGo, next);
    auto hint = Ask<GameEvents::VGH_CheckNewRoomHint, Ptr<VNewRoomHint>>();
    looptipsFxGo->SetActive(next && hint && hint->shouldShowRoomHint(next->Id));
}

void VMainFestivalReserveUI::FlyRight() {
    if (!rightGo->Active()) return;
    auto spark = VResourceManager::CreateSync<SceneObject>("Main/FX/fx_room_unlock_fly", object);
    Send(GameEvents::FlyEffectAnim::Create(spark, {0, 0, 0}, rightGo, own([this] {
        if (gone()) return;
        PlayObjectAnimation(rightGo, "btn_right_unlock");
        UpdateUi();
    })));
}

void VMainFestivalReserveUI::OnClickLeft() {
    if (Room before = roomBefore(shownFestivalRoom()); before && isUnlocked(before)) CheckChangeRoom(before);
}

void VMainFestivalReserveUI::OnClickRight() {
    if (Room next = roomAfter(shownFestivalRoom())) CheckChangeRoom(next);
}

void VMainFestivalReserveUI::CheckChangeRoom(Room room) {
    if (isUnlocked(room))
        GoToFestivalRoom(room->Id, true);
    else
        tellWhyLocked(room);
}

// ---- a locked room ----
static Ref<VMainFestivalRoomNextDialog> pushNext(const std::string& festivalId) {
    return VUIManager::PushDialog<VMainFestivalRoomNextDialog>("Main_Festival_Room_Next_Dialog",
                                                               {.bundleName = festivalId});
}

void VMainFestivalReserveUI::tellWhyLocked(Room room) {
    const std::string festivalId = VFestivalHelper::GetFestivalIdForRoomId(room->Id);
    if (festivalId.empty()) return;
    const std::string reason =
        GameUtils::Localization("TID_CODE_TID_CODE_NEXT_FESTIVIAL_ROOM_LOCKED", GameUtils::Localization(room->Title));
    if (festivalId != VFestivalHelper::GetRecentFestivalIdThatNeedResource()) {
        if (VHouseReturnHelper::CheckIsPlayHouseReturnFestival(festivalId)) pushNext(festivalId)->Init(reason);
        return;
    }
    Send(GameEvents::LoadFesivalResAndDo::Create(loose([festivalId, room, reason](bool isLoaded) {
        if (!isLoaded) return;
        auto dialog = pushNext(festivalId);
        auto current = VRoomChapterHelper::OwnShownRoom();
        if (VFestivalHelper::IsFestivalOvertimeButNotPurchased(festivalId))
            dialog->Init("TID_CODE_TID_CODE_NEXT_FESTIVIAL_ROOM_LOCKED_2", "TID_UI_FESTIVAL_NEXT_TITLE",
                         "TID_UI_CONFIRM");
        else if (current && current->AllDecoratedAndSelectId() && !current->SecondFestivalRoomUnlockable())
            dialog->InitForUnlockCountdown(room);
        else
            dialog->Init(reason);
    })));
}
