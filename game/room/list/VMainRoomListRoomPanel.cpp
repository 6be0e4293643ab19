#include "game/room/list/VMainRoomListRoomPanel.h"

#include "engine/motion/Tween.h"
#include "game/home/chapters/VRoomChapterHelper.h"
#include "game/runtime/RoutineExtensions.h"
#include "game/runtime/VGameRuntime.h"
#include "game/tables/VGameTableTools.h"
#include "game/ui/text/VLocalizeLabel.h"

using Chapter = VRoomChapterHelper;

void VMainRoomListRoomPanel::Start() {
    Listen<RoomListEvent::SetListViewTouchEnable>(
        [this](auto& e) { object->GetOrAdd<CanvasGroup>()->blocksRaycasts = e.Enable; });
    Listen<RoomListEvent::NotifySwitchRoom>([this](auto& e) { GoToRoom(VTableManager::GetRoomByID(e.RoomId), true); });
    if (VGameRuntime::IsIntroRunning()) compScrollView->draggable = false;
}

void VMainRoomListRoomPanel::SetActive(bool isActive) {
    for (auto& node : {object, cgUnlockedLight->object, cgDecoratedLight->object}) node->SetActive(isActive);
}

// ---- the list ----

void VMainRoomListRoomPanel::Init(Room roomEntry) {
    RoomListPlace& place = PlaceOfList(*this);
    const auto rooms = Chapter::GetFilterRoomEntries(place.CurrentHouseEntry, place.CurrentRoomType);
    _rooms = Chapter::DeduplicateForeshowRoomEntries(rooms, place.CurrentHouseEntry);
    compCurrentRoom = nullptr;
    place.CurrentRoomEntry = nullptr;

    ListView& list = *compScrollView;
    const float roomWidth = list.SizeOfRow(list.FindTemplate("room")->object).x;
    _paddingWidth = std::max(1.f, (list.ViewRect()->Size().x - roomWidth) / 2);
    for (auto& [name, row] : list.templates) row.padding = 0;
    list.expectedSize = [this, roomWidth](int index) { return IsPadding(index) ? _paddingWidth : roomWidth; };
    list.Init(_rooms.Count() + ExtraItemCount,
              [this](ListView& from, int index) { return OnGetRoomByIndex(from, index); });
    GoToRoom(roomEntry, false);
    UpdateScrollView();
}

Shared<ListRow> VMainRoomListRoomPanel::OnGetRoomByIndex(ListView& list, int index) {
    if (IsPadding(index)) {
        Shared<ListRow> padding = list.NewRow(index == 0 ? "leftPadding" : "rightPadding");
        padding->length = _paddingWidth;
        return padding;
    }
    Shared<ListRow> row = list.NewRow("room");
    Icon icon = row->object->Get<VMainRoomListRoomIcon>();
    Room room = _rooms[index - 1];
    if (Chapter::IsForeshowRoomEntry(room))
        icon->InitForeshow(room);
    else
        icon->Init(VGameTableTools::GetUnlockSelfRoomEntry(room->Id), room, [this](int id) { RoomStateChange(id); });
    return row;
}

void VMainRoomListRoomPanel::GoToRoom(Room roomEntry, bool isSnapping) {
    int position = roomEntry ? std::max(0, _rooms.IndexOf(roomEntry)) : _rooms.Count() - 1;
    compScrollView->Center(position + 1, isSnapping ? 0.3f : 0);
}

List<VMainRoomListRoomPanel::Icon> VMainRoomListRoomPanel::ShownIcons() const {
    List<Icon> icons;
    for (auto& row : compScrollView->Shown())
        if (Icon icon = row->object->Get<VMainRoomListRoomIcon>()) icons.push_back(icon);
    return icons;
}

// ---- the focus ----

void VMainRoomListRoomPanel::UpdateScrollView() {
    for (auto& icon : ShownIcons()) AdjustRoomPanelSize(icon);
}

void VMainRoomListRoomPanel::AdjustRoomPanelSize(const Icon& icon) {
    constexpr float scaleAside = 0.8f;
    Box area = compScrollView->ToView(*icon->object).Around(icon->object->Get<Rect>()->Area());
    float away = std::abs(area.Center().x - compScrollView->ViewRect()->Area().Center().x) / (area.w / 2);
    if (away < 1) TrySwitchCurrentRoom(icon);
    icon->SetScale(Lerp(1, scaleAside, away));
}

void VMainRoomListRoomPanel::TrySwitchCurrentRoom(const Icon& icon) {
    compCurrentRoom = icon;
    RoomListPlace& place = PlaceOfList(*this);
    if (place.CurrentRoomEntry == icon->roomEntry()) return;
    place.PreviousRoomEntry = std::exchange(place.CurrentRoomEntry, icon->roomEntry());
    Send(GameEvents::PlaySound::Create("ui_room_change"));
    UpdateLights();
    UpdateDescription();
    UpdateButton();
    const int previousId = place.PreviousRoomEntry ? place.PreviousRoomEntry->Id : -1;
    Send(RoomListEvent::SwitchRoom::Create(previousId, place.CurrentRoomEntry->Id));
}

void VMainRoomListRoomPanel::UpdateLights() {
    auto fade = [](const Ref<CanvasGroup>& light, bool on) {
        Tween::KillOn(light, true);
        Tween::Alpha(light, on ? 1 : 0, 0.3f);
    };
    fade(cgUnlockedLight, compCurrentRoom->isUnlocked());
    fade(cgUnlockedLightNoButton, compCurrentRoom->isUnlocked());
    fade(cgDecoratedLight, compCurrentRoom->isDecorated());
    fade(cgDecoratedLightNoButton, compCurrentRoom->isDecorated());
}

void VMainRoomListRoomPanel::UpdateDescription() {
    const Room room = PlaceOfList(*this).CurrentRoomEntry;
    VLocalizeLabel::SetText(txtRoomDescription,
                            Chapter::IsForeshowRoomEntry(room) ? "TID_ROOM_DESC_FORESHOW" : room->Desc);
    kindMarks->Show(room->Type);
}

void VMainRoomListRoomPanel::UpdateButton() {
    const VMainRoomListRoomIcon& icon = *compCurrentRoom;
    bool outOfReach =
        icon.isFestivalRoomExpired() || (icon.isFestivalRoom() && icon.isUndownloaded() && !Chapter::IsInMySweetHome());
    goButtonContainer->SetActive((icon.isUnlocked() || icon.isDecorated()) && !outOfReach);

    bool waits = icon.isUndownloaded();
    goButtonUnlock->SetActive(icon.isDownloaded());
    goButtonDownloading->SetActive(icon.IsDownloadingOrTopPriority() || (waits && icon.IsClickJumpQueue()));
    goButtonWaiting->SetActive(waits && !icon.IsClickJumpQueue());
    const char* request = icon.IsDownloadError() ? "TID_CODE_DOWNLOAD_FAILD_BUTTON" : "TID_CODE_JUMP_QUEUE";
    // Who enters while it downloads waits for it.
    VLocalizeLabel::SetText(goTextDownloading, waits ? request : "TID_UI_ENTER");
    VLocalizeLabel::SetText(goTextWaiting, request);
}

void VMainRoomListRoomPanel::RoomStateChange(int roomId) {
    if (compCurrentRoom && compCurrentRoom->roomEntry()->Id == roomId) UpdateButton();
}

void VMainRoomListRoomPanel::OnClickEnter() {
    if (compCurrentRoom && object->GetOrAdd<CanvasGroup>()->blocksRaycasts) compCurrentRoom->OnClicked();
}

// ---- the clips of the icons ----

void VMainRoomListRoomPanel::PlayRoomItemAppear() {
    for (auto& icon : ShownIcons()) PlayObjectAnimation(icon->object, "Main_Room_Chapter_item_appear");
}

void VMainRoomListRoomPanel::PlayRoomItemDisappear() {
    for (auto& icon : ShownIcons()) PlayObjectAnimation(icon->object, "Main_Room_Chapter_item2_change");
}

void VMainRoomListRoomPanel::PlayRoomItemFadeIn(Callback<> callback) {
    GoToRoom(PlaceOfList(*this).CurrentRoomEntry, true);
    PlayRoomItemDisappear();
    // The current room has changed already: the home has to follow even when this page is switched off meanwhile.
    PlayObjectAnimation(compCurrentRoom->object, "Main_Room_Chapter_item1_change",
                        [entered = Owed(std::move(callback))]() mutable { entered(); });
}

void VMainRoomListRoomPanel::PlayRoomItemFadeOut() {
    if (compCurrentRoom) PlayObjectAnimation(compCurrentRoom->object, "Main_Room_Chapter_item1_change2");
}
