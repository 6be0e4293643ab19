/*
 * Presents a closed house in one of two ways. Festival and palace houses get a description and a
 * countdown, the others a line on how they open and a row of room icons. The house's own type
 * chooses between the two, while the lock icon and the text about opening follow the kind of the
 * open tab. The countdown is renewed each second, and when it has run out the page asks for a
 * switch to the same house. HouseEntry is what the countdown, the rooms and the tip read, so it
 * has to be set before they run.
 */
#include "game/room/list/VMainRoomListLockPage.h"

#include "game/festival/FestivalTimes.h"
#include "game/home/chapters/VRoomChapterHelper.h"
#include "game/palace/SavedPalace.h"
#include "game/resources/VResourceManagerEx.h"
#include "game/runtime/GameUtils/Scene.h"
#include "game/runtime/GameUtils/Text.h"
#include "game/tables/VGameTableTools.h"
#include "game/ui/text/VLocalizeLabel.h"

TYPE_NAME(VMainRoomListLockPage, "VMainRoomListLockPage");

using Chapter = VRoomChapterHelper;
using Kind = VRoomChapterCurrentRoomType;

void VMainRoomListSimpleIcon::Init(Row<VTableRoom::Entry> roomEntry) {
    RoomEntry = roomEntry;
    imgRoomIcon->sprite = VResourceManagerEx::LoadImageOrRaw(roomEntry->SimpleUnlockIcon);
    // Nothing here turns the grey off again; that works because ShowRooms makes a new icon for
    // each room.
    if (Chapter::IsForeshowRoomEntry(roomEntry)) imgRoomIcon->OwnMaterial().Set("_grayScale", 1.f);
    const Kind kind = PlaceOfList(*this).CurrentRoomType;
    // A room of a pet or palace tab shows none of these three bubbles.
    imgMainBubble->SetActive(kind == Kind::Normal);
    imgEventBubble->SetActive(kind == Kind::Event);
    imgFestivalBubble->SetActive(kind == Kind::Festival);
}

void VMainRoomListLockPage::Init(Row<VTableHouse::Entry> houseEntry) {
    HouseEntry = houseEntry;
    ShowAtNativeSize(*imgHouseTitle, houseEntry->HouseTitleResource);
    ShowAtNativeSize(*imgHouseIcon, houseEntry->HouseLockedIcon);
    VLocalizeLabel::SetText(txtHouseName, houseEntry->Title);
    const Kind kind = PlaceOfList(*this).CurrentRoomType;
    imgMainLockIcon->SetActive(kind == Kind::Normal);
    imgEventLockIcon->SetActive(kind == Kind::Event);
    // Palaces share the festival's lock icon; the pet kind shows none of the three.
    imgFestivalLockIcon->SetActive(kind == Kind::Festival || kind == Kind::Palace);
    kindMarks->Show(houseEntry->HouseType);

    bool opensInTime = houseEntry->HouseType == "festival" || houseEntry->HouseType == "palace";
    goLockDescription->SetActive(opensInTime);
    goFestivalCountdown->SetActive(opensInTime);
    goRoomIconContainer->SetActive(!opensInTime);
    goLongRoomIconContainer->SetActive(!opensInTime);
    // Only the clones are shown; ShowRooms switches each of them on.
    compSimpleIconTemplate->object->SetActive(false);
    txtHowItOpens->object->SetActive(!opensInTime);
    // Stopped before the choice below: a countdown left from the last house would go on with the
    // new one and could bring goFestivalCountdown back on a page that has none.
    callbackUpdateTime.Stop();
    if (!opensInTime) {
        VLocalizeLabel::SetText(txtHowItOpens, WhenItOpens());
        return ShowRooms();
    }
    VLocalizeLabel::SetText(txtRoomDescription, houseEntry->Desc);
    callbackUpdateTime = Repeat(1, [this] { UpdateCountdown(); });
    // Shows the time at once, whenever the first repeat comes.
    UpdateCountdown();
}

void VMainRoomListLockPage::ShowRooms() {
    constexpr float spacing = 130;
    constexpr int mostInShortRow = 7, mostInFullSize = 8;  // the long row has room for one more
    const auto rooms = Chapter::GetFilterRoomEntries(HouseEntry, PlaceOfList(*this).CurrentRoomType);
    const float scale = rooms.Count() > mostInFullSize ? 0.73f : 1;
    // Both rows are emptied, since the last house may have filled the other one.
    GameUtils::RemoveAllChildren(goRoomIconContainer);
    GameUtils::RemoveAllChildren(goLongRoomIconContainer);
    // Centres the row on 0. Three rooms stand at -130, 0 and 130. Eight still have full size and
    // start at -455 in the long row. Nine shrink to 0.73, so the step is 94.9 and the first stands
    // at -379.6.
    float x = -spacing * scale * static_cast<float>(rooms.Count() - 1) / 2;
    for (auto room : rooms) {
        auto icon = Clone(compSimpleIconTemplate,
                          rooms.Count() > mostInShortRow ? goLongRoomIconContainer : goRoomIconContainer);
        icon->object->position = {std::exchange(x, x + spacing * scale), 0};
        icon->object->scale = {scale, scale, 1};
        icon->object->SetActive(true);
        icon->Init(room);
    }
}

void VMainRoomListLockPage::UpdateCountdown() {
    int seconds =
        HouseEntry->HouseType == "palace"
            ? PalaceHouse(HouseEntry).SecondsToStart()
            : static_cast<int>(FestivalTimes::GetFestivalStartCountDown(Chapter::GetFestivalIdForHouse(HouseEntry)));
    goFestivalCountdown->SetActive(seconds > 0);
    // An unchanged count ends here, so it neither rewrites the text nor queues another switch.
    if (std::exchange(countdownTime, seconds) == seconds) return;
    txtFestivalCountdown->text = GameUtils::DurationToHMSOrDayUnified(seconds);
    if (seconds >= 1) return;
    // The page may be given another house within this second. The house is therefore captured and
    // compared, and the switch is dropped if it is no longer the one shown.
    Delay(1, [this, house = HouseEntry] {
        if (house == HouseEntry) Send(RoomListEvent::SwitchHouse::Create(house->Id, true));
    });
}

void VMainRoomListLockPage::OnClickLockedHouseIcon() {
    if (std::string tip = WhenItOpens(); !tip.empty()) GameUtils::Prompt(tip);
}

// Gives a text key for the normal and event kinds, a finished text with the date for festivals and
// palaces, and an empty string where there is nothing to say, for which a tap shows no prompt.
std::string VMainRoomListLockPage::WhenItOpens() const {
    auto on = [](int year, int month, int day) {
        return GameUtils::Localization("TID_CODE_FESTIVAL_ROOM_AVAILABLE_TIME_TIPS", year, month, day);
    };
    switch (PlaceOfList(*this).CurrentRoomType) {
        case Kind::Normal: return "TID_CODE_ROOMLIST_HOUSE_UNLOCK";
        case Kind::Event: return "TID_CODE_EVENT_HOUSE_LOCKED";
        case Kind::Festival: {
            auto festival = VGameTableTools::GetFestivalByFestivalId(Chapter::GetFestivalIdForHouse(HouseEntry));
            return on(festival->StartYear, festival->StartMonth, festival->StartDay);
        }
        case Kind::Palace: {
            // An announced chapter has its own start date, which goes before that of the palace.
            if (PalaceHouse house(HouseEntry); house.IsChapterAnnounced()) {
                auto chapter = VTableManager::GetPalaceChapterByID(house.chapterId);
                return on(chapter->ChapterStartYear, chapter->ChapterStartMonth, chapter->ChapterStartDay);
            }
            // Once the palace's start is less than a second away or past, its date is no longer
            // worth telling.
            if (PalaceHouse::SecondsToPalace() < 1) return {};
            auto palace = VTableManager::GetPalaceByID(SavedPalace::CurPalaceId());
            return on(palace->StartYear, palace->StartMonth, palace->StartDay);
        }
        default: return {};
    }
}
