#include "game/room/list/RoomListParts.h"

#include "game/home/chapters/VRoomChapterHelper.h"
#include "game/home/housereturn/VHouseReturnHelper.h"
#include "game/palace/VPalaceData.h"
#include "game/palace/VPalaceHelper.h"
#include "game/playerdata/VUserData.h"
#include "game/resources/VResourceManagerEx.h"

TYPE_NAME(VMainRoomListKindMarks, "VMainRoomListKindMarks");

void ShowAtNativeSize(Image& image, const std::string& path) {
    image.sprite = VResourceManagerEx::LoadImageOrRaw(path);
    image.SetNativeSize();
}

bool IsReturningHouse(Row<VTableHouse::Entry> house) {
    return house && VHouseReturnHelper::GetCurState() == HouseReturn::HouseReturnState::Activting &&
           VRoomChapterHelper::IsInMySweetHome() && house == VHouseReturnHelper::GetCurHouseEntry();
}

void VMainRoomListKindMarks::Show(const std::string& type) {
    imgDescIconForNormal->SetActive(type == "main");
    imgDescIconForFestival->SetActive(type == "festival");
    imgDescIconForPet->SetActive(type == "pet");
    imgDescIconForPalace->SetActive(type == "palace");
}

PalaceHouse::PalaceHouse(Row<VTableHouse::Entry> house)
    : chapterId(VPalaceHelper::GetPalaceChapterIdByHouseId(house->Id)) {}

bool PalaceHouse::IsChapterAnnounced() const {
    auto chapter = VUserData::Current()->PalaceData->GetPalaceChapter(chapterId);
    return chapter && chapter->IsPreNotice();
}

int PalaceHouse::SecondsToPalace() {
    if (!VPalaceHelper::IsPalacePreNotice()) return 0;
    return std::max(0,
                    static_cast<int>(VPalaceHelper::GetPalaceStartCountDownForId(VPalaceHelper::CurPalaceId(), true)));
}

int PalaceHouse::SecondsToStart() const {
    return IsChapterAnnounced() ? VPalaceHelper::GetPalaceChapterStartCountDown(chapterId) : SecondsToPalace();
}

bool PalaceHouse::IsToCome() const {
    bool isCurrent = VPalaceHelper::GetPalaceIdByChapterId(chapterId) == VPalaceHelper::CurPalaceId();
    return (isCurrent && SecondsToPalace() > 0) || IsChapterAnnounced();
}
