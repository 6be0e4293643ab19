#include "game/room/VMainRoomButtonGroup.h"

#include "game/festival/VMainFestivalShortcutUI.h"
#include "game/home/chapters/VRoomChapterHelper.h"
#include "game/home/housereturn/VHouseReturnlShortcutUI.h"
#include "game/home/records/VRoomData.h"

TYPE_NAME(VMainRoomButtonGroup, "VMainRoomButtonGroup");
TYPE_NAME(VMainEventShortcutUI, "VMainEventShortcutUI");

static bool isInOwnRoomOf(std::string_view type) {
    Ref<VRoomData> room = VRoomChapterHelper::OwnShownRoom();
    return room && room->IsOfType(type);
}

void VMainRoomButtonGroup::Start() {
    Listen<GameEvents::UserDataLoaded>([this](auto&) { RefreshUI(); });
    Listen<GameEvents::RefreshFestivalShortcutUI>([this](auto&) { RefreshUI(); });
    RefreshUI();
}

void VMainRoomButtonGroup::RefreshUI() {
    btnMainRoom->SetActive(isInOwnRoomOf("festival") || isInOwnRoomOf("pet"));
    if (isInOwnRoomOf("main") || isInOwnRoomOf("pet")) return CheckFesShortcutUI();
    btnFestivalRoom->SetActive(false);
    btnHouseReturn->SetActive(false);
}

void VMainRoomButtonGroup::CheckFesShortcutUI() {
    auto houseReturn = btnHouseReturn->Get<VHouseReturnlShortcutUI>();
    auto festival = btnFestivalRoom->Get<VMainFestivalShortcutUI>();
    btnHouseReturn->SetActive(houseReturn && houseReturn->Visible());
    btnFestivalRoom->SetActive(festival && festival->Visible() && !btnHouseReturn->ActiveItself());
}

void VMainEventShortcutUI::RefreshShortcutUi() {
    if (isInOwnRoomOf("event")) eventBackGo->SetActive(true);
}

void VMainEventShortcutUI::OnEventRoomToMainRoom() {
    Log::Info("OnEventRoomToMainRoom");
    Send<GameEvents::BackToMainRoom>();
}
