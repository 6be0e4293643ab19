/*
 * Lists the houses of the kind that is open, moves to the current one and reports a tap as a
 * SwitchHouse event. The panel holds the filtered houses, and the list asks for its rows by index
 * into them, so they must be filtered before the list is set up, and the list set up before it is
 * moved. A row's icon remembers its house, by which the panel marks the tapped one and a gift
 * event is answered.
 */
#include "game/room/list/VMainRoomListHousePanel.h"

#include "game/festival/VFestivalGiftData.h"
#include "game/home/chapters/VRoomChapterHelper.h"
#include "game/home/records/VOwnedHousesData.h"
#include "game/palace/VisiblePalace.h"
#include "game/playerdata/VUserData.h"
#include "game/room/list/RoomListParts.h"
#include "game/tables/queries/Search.h"
#include "game/ui/text/VLocalizeLabel.h"

TYPE_NAME(VMainRoomListHouseIcon, "VMainRoomListHouseIcon");

using Chapter = VRoomChapterHelper;

// ---- the list ----

void VMainRoomListHousePanel::Init() {
    _houses = Chapter::FilterHouseEntries(PlaceOfList(*this).CurrentRoomType);
    // One house leaves nothing to choose, so the list is hidden for one or none.
    object->SetActive(_houses.Count() > 1);
    InitScrollView();
    ScrollToCurrentHouse();
}

// The house before the current one stays in view, and a part of another, as a sign that there are more. Behind the
// player's newest house only announced ones follow, and the list shows those instead.
void VMainRoomListHousePanel::ScrollToCurrentHouse() {
    const int current = IndexOfCurrentHouse();
    // With the current house at 0 or 1, the house before it, if there is one, is already the first
    // row. An empty list also ends here, before _houses[current] is read.
    if (current <= 1) return compScrollView->MoveTo(0);
    const bool isNewest = !Chapter::IsForeshowHouseEntry(_houses[current]) &&
                          std::all_of(_houses.begin() + current + 1, _houses.end(), &Chapter::IsForeshowHouseEntry);
    // A range with nothing behind the current house passes too. With three open houses and an
    // announced one at index 3, current 2 moves to 3; without the announced one it moves to 2.
    if (isNewest) return compScrollView->MoveTo(_houses.Count() - 1);
    constexpr float visiblePart = 0.4f;
    // With current 4 this aims at row 3, shifted by 0.4 of a row; the size of row 0 stands for
    // that of the others.
    compScrollView->MoveTo(current - 1, visiblePart * compScrollView->SizeOf(0));
}

void VMainRoomListHousePanel::InitScrollView() {
    compScrollView->FindTemplate("house_icon")->padding = 20;
    compScrollView->Init(_houses.Count(),
                         [this](ListView& list, int index) { return OnGetHouseIconByIndex(list, index); });
}

// A current house that the filter left out is logged and taken as the first, so the result is
// never negative. For an empty list it is 0 as well, which is no valid index.
int VMainRoomListHousePanel::IndexOfCurrentHouse() const {
    const Chapter::House current = PlaceOfList(*this).CurrentHouseEntry;
    const int index = _houses.IndexOf(current);
    if (index < 0) {
        Log::Error("Cannot Find Index in 'VRoomChapterHelper.FilterHouseEntries()' for 'HouseEntry.Id:{0}!",
                   current->Id);
    }
    return std::max(0, index);
}

Shared<ListRow> VMainRoomListHousePanel::OnGetHouseIconByIndex(ListView& list, int index) {
    Shared<ListRow> row = list.NewRow("house_icon");
    Chapter::House house = _houses[index];
    row->object->Get<VMainRoomListHouseIcon>()->Init(house, [this, house] { OnClickHouseIcon(house); });
    return row;
}

// Marks only the rows now shown; one that is filled later gets its mark from Init, which compares
// it with the current house of the place.
void VMainRoomListHousePanel::OnClickHouseIcon(Row<VTableHouse::Entry> houseEntry) {
    for (auto& row : compScrollView->Shown()) {
        auto icon = row->object->Get<VMainRoomListHouseIcon>();
        icon->SetSelected(icon->HouseEntry == houseEntry);
    }
    Send(RoomListEvent::SwitchHouse::Create(houseEntry->Id, false));
}

// ---- a house ----

static bool showsLock(Chapter::House house) {
    // This must come before the test below, which gives announced houses no lock: a palace shows
    // one even while it is merely announced.
    if (house->HouseType == "palace" && (VisiblePalace::IsPalacePreNotice() || PalaceHouse(house).IsChapterAnnounced()))
        return true;
    // A festival's house gets no lock from this test, even when it has not been unlocked.
    return !Chapter::IsForeshowHouseEntry(house) && !Chapter::OwnedHouses()->isHouseUnlocked(house) &&
           !VOwnedHousesData::isHouseForFestival(house);
}

void VMainRoomListHouseIcon::Start() {
    Listen<FestivalGiftPorp::FestivalGiftInfo>([this](auto&) {
        // A gift event may come before the first Init, when there is no house to ask about.
        if (HouseEntry) ShowGift();
    });
}

void VMainRoomListHouseIcon::ShowGift() {
    VFestivalGiftData& gifts = *VUserData::Current()->festivalGiftData;
    tfGiftParent->SetActive(Chapter::ShowsGifts(&gifts) && gifts.IsGiftHouse(HouseEntry));
}

void VMainRoomListHouseIcon::Init(Row<VTableHouse::Entry> houseEntry, Action clickCallback) {
    // Set first, because ShowGift reads the house from here.
    HouseEntry = houseEntry;
    callbackClick = std::move(clickCallback);
    ShowAtNativeSize(*imgAvatar, houseEntry->Avatar);
    ShowAtNativeSize(*imgHighlight, houseEntry->Avatar + "_h");
    imgLock->SetActive(showsLock(houseEntry));
    houseReturnSign->SetActive(IsReturningHouse(houseEntry));
    ShowGift();  // the list may have lent this icon to another house before
    VLocalizeLabel::SetText(txtTitle, houseEntry->Title);
    SetSelected(houseEntry == PlaceOfList(*this).CurrentHouseEntry);
}

void VMainRoomListHouseIcon::SetSelected(bool selected) {
    imgHighlight->object->SetActive(selected);
    imgBackgroundSelected->SetActive(selected);
    imgBackground->SetActive(!selected);
    if (selected)
        PlayAnimation("Ani_b_s2");
    else if (auto animation = object->Get<Animation>())
        animation->Rest("Ani_b_s2");
}
