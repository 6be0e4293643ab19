#include "game/room/list/VMainRoomListDialog.h"

#include "engine/motion/Tween.h"
#include "game/home/records/VOwnedHousesData.h"
#include "game/resources/VResourceManagerEx.h"
#include "game/runtime/GameUtils/Text.h"
#include "game/tables/VGameTableTools.h"
#include "game/ui/text/VLocalizeLabel.h"
#include "game/ui/widgets/UIMaterialModifier.h"

TYPE_NAME(VMainRoomListDialog, "Main_New_Room_Chapter_Dialog");

using Chapter = VRoomChapterHelper;
using Kind = VRoomChapterCurrentRoomType;

static void setGrey(const Ref<SceneObject>& picture, float amount) {
    picture->GetOrAdd<UIMaterialModifier>()->SetGrayScale(amount);
}

RoomListPlace& PlaceOfList(const Component& part) { return part.object->GetAbove<VMainRoomListDialog>()->Place(); }

// ---- opening ----

void VMainRoomListDialog::Start() {
    Listen<GameEvents::CloseRoomListUI>([this](auto& e) {
        ClosedEvent += e.Callback;
        OnClose();
    });
    Listen<RoomListEvent::SwitchHouse>([this](auto& e) {
        const int previousHouseId = place.CurrentHouseEntry->Id;
        if (e.HouseId != previousHouseId || e.IsForcibly) OnSwitchHouse(e.HouseId, -1);
    });
    Listen<RoomListEvent::SwitchRoom>([this](auto& e) { OnSwitchRoom(e.PreviousRoomId, e.CurrentRoomId); });
    Listen<RoomListEvent::EnterHome>([this](auto& e) {
        enteringHome = true;
        LoadAndEnterRoom(e.RoomIcon, own([this, after = e.CallbackAfter] {
            if (!gone()) object->SetSiblingIndex(-1);
            after();
        }));
    });
}

// Whether a tab shows that room.
static bool isListed(Chapter::House house, Chapter::Room room) {
    Kind kind = house && room ? Chapter::RoomTypeOf(room) : Kind::Invalid;
    if (kind != Kind::Festival) return kind != Kind::Invalid && kind != Kind::Event;
    auto record = Chapter::OwnedHouses()->getUnlockedRoom(room);
    return !Chapter::FilterHouseEntries(kind).empty() && (!record || record->IsFestivalRoomReserve());
}

void VMainRoomListDialog::Init(int houseId, int roomId) {
    Send<GameEvents::ForceCheckFestivalRoom>();  // what that unlocks is not shown as locked
    VGameTableTools::UpdateUntriggeredStoryGeneral();
    House house = VTableManager::GetHouseByID(houseId);
    Chapter::Room room = VTableManager::GetRoomByID(roomId);
    if (!isListed(house, room)) {
        house = Chapter::GetNewestUnlockHouse(Kind::Normal);
        room = VTableManager::GetRoomByID(house->GetRoomByIndex(0));
    }
    place.CurrentRoomType = Chapter::RoomTypeOf(room);
    place.CurrentHouseEntry = house;
    isFestivalAvailable = HasFestivalHouse();
    isPetAvailable = HasPetHouse();
    isPalaceAvailable = HasPalaceHouse();
    InitForeshowPage();
    ShowKind(house->Id, room->Id);
}

bool VMainRoomListDialog::HasHouse(Kind kind) {
    return Chapter::IsInMySweetHome() && !Chapter::FilterHouseEntries(kind).empty();
}

void VMainRoomListDialog::InitForeshowPage() {
    House announced;
    for (House house : VTableManager::GetHouse().entries)
        if (house->HouseType == "main" && Chapter::IsForeshowHouseEntry(house)) announced = house;
    if (!announced) return;
    ShowAtNativeSize(*imgForeshowTitle, announced->HouseTitleResource);
    ShowAtNativeSize(*imgForeshowIcon, announced->HouseLockedIcon);
    VLocalizeLabel::SetText(imgForeshowDescription, announced->Desc);
}

// ---- tabs ----

void VMainRoomListDialog::OpenTab(Kind kind) {
    if (enteringHome || kind == place.CurrentRoomType) return;
    House house = Chapter::GetNewestUnlockHouse(kind);
    if (!house) return;
    if (kind == Kind::Pet) {
        PlaySound("ui_room_change");
        Log::Info("PetHouse: {0}", house->Id);
    }
    Refresh(house->Id, kind);
}

void VMainRoomListDialog::OnClickEventHouse() {
    if (!enteringHome && !Chapter::IsAnyEventRoomUnlocked()) GameUtils::Prompt("TID_CODE_EVENT_TAB_LOCKED");
}

void VMainRoomListDialog::Refresh(int houseId, Kind roomType) {
    place.CurrentHouseEntry = VTableManager::GetHouseByID(houseId);
    place.CurrentRoomType = roomType;
    ShowKind(houseId, -1);
}

void VMainRoomListDialog::ShowKind(int houseId, int roomId) {
    compHousePanel->Init();
    UpdateButton();
    OnSwitchHouse(houseId, roomId);
    compRoomPanel->PlayRoomItemAppear();
}

void VMainRoomListDialog::UpdateButton() {
    goButtonPanel->SetActive(IsButtonAvailable());
    goFestivalButtonRoot->SetActive(isFestivalAvailable);
    goPetButtonRoot->SetActive(isPetAvailable);
    goPalacebuttonRoot->SetActive(isPalaceAvailable);
    auto show = [this](Kind kind, const Ref<SceneObject>& normal, const Ref<SceneObject>& selected) {
        normal->SetActive(kind != place.CurrentRoomType);
        selected->SetActive(kind == place.CurrentRoomType);
    };
    show(Kind::Normal, goMainHouseNormal, goMainHouseSelect);
    show(Kind::Festival, goFestivalHouseNormal, goFestivalHouseSelect);
    show(Kind::Pet, goPetHouseNormal, goPetHouseSelect);
    show(Kind::Palace, goPalaceNormal, goPalaceSelect);
    // Where tabs join to a bar, its last one is rounded.
    goPetSelectSharp->SetActive(isFestivalAvailable || isPalaceAvailable);
    goPetSelectRound->SetActive(!goPetSelectSharp->ActiveItself());
    goFestivalSelectSharp->SetActive(isPalaceAvailable);
    goFestivalSelectRound->SetActive(!isPalaceAvailable);
}

// ---- houses ----

bool VMainRoomListDialog::IsOpen(House house) const {
    switch (place.CurrentRoomType) {
        case Kind::Festival: return !Chapter::IsFestivalHouseInPreNotice(house);
        case Kind::Palace: return !PalaceHouse(house).IsToCome();
        default: return Chapter::OwnedHouses()->isHouseUnlocked(house);
    }
}

Chapter::Room VMainRoomListDialog::RoomToFocus(House house, int roomId) const {
    const Kind kind = place.CurrentRoomType;
    if (kind == Kind::Palace) return VTableManager::GetRoomByID(house->GetRoomByIndex(0));
    if (roomId >= 1) return VTableManager::GetRoomByID(roomId);
    auto rooms = Chapter::GetFilterRoomEntries(house, kind);
    return Chapter::IsHouseFullyDecorated(house, kind) && !rooms.empty() ? rooms[0]
                                                                         : Chapter::GetNewestUnlockRoom(kind);
}

void VMainRoomListDialog::OnSwitchHouse(int houseId, int roomId) {
    House house = VTableManager::GetHouseByID(houseId);
    place.PreviousHouseEntry = std::exchange(place.CurrentHouseEntry, house);
    Log::Info("Room list: from house {0} to {1}", place.PreviousHouseEntry->Id, houseId);
    ShowBackground(house);

    bool announced = Chapter::IsForeshowHouseEntry(house);
    bool open = !announced && IsOpen(house);
    goForeshowPage->SetActive(announced);
    compLockPage->object->SetActive(!announced && !open);
    compRoomPanel->SetActive(open);
    goLightWithButton->SetActive(open && IsButtonAvailable());
    goLightWithoutButton->SetActive(open && !IsButtonAvailable());
    if (open)
        compRoomPanel->Init(RoomToFocus(house, roomId));
    else if (!announced)
        compLockPage->Init(house);
}

void VMainRoomListDialog::ShowBackground(House house) {
    std::string picture = VResourceManagerEx::LoadImageOrRaw(house->HouseBackground);
    float grey = Chapter::OwnedHouses()->isHouseUnlocked(house) ? 0 : 1;
    Tween::KillOn(imgCurrentBg, true);
    imgCurrentBg->object->GetOrAdd<VMainRoomListAnimationBackground>()->StopFade();
    imgPreviousBg->overrideSprite = picture;
    setGrey(imgPreviousBg->object, grey);
    Tween::Alpha(imgCurrentBg, 0, 0.5f).Then(this, [this, picture, grey] {
        imgCurrentBg->overrideSprite = picture;
        imgCurrentBg->color.a = 1;
        setGrey(imgCurrentBg->object, grey);
    });
}

void VMainRoomListDialog::OnSwitchRoom(int previousRoomId, int currentRoomId) {
    using Background = VMainRoomListAnimationBackground;
    auto previous = VTableManager::GetRoomByID(previousRoomId);
    auto current = VTableManager::GetRoomByID(currentRoomId);
    bool toAnnounced = Chapter::IsForeshowRoomEntry(current);
    if (!previous || !current || Chapter::IsForeshowRoomEntry(previous) == toAnnounced) return;
    Tween::KillOn(imgCurrentBg, true);
    imgCurrentBg->object->GetOrAdd<Background>()->StartFade(toAnnounced ? Background::ToGrey : Background::ToColor);
}

void VMainRoomListAnimationBackground::StartFade(Direction to) {
    StopFade();
    direction = to;
}

void VMainRoomListAnimationBackground::StopFade() {
    if (direction != Idle) setGrey(object, direction == ToGrey ? 1 : 0);
    clock = 0;
    direction = Idle;
}

void VMainRoomListAnimationBackground::Frame() {
    if (direction == Idle) return;
    clock += Clock::delta;
    if (clock >= Duration) return StopFade();
    setGrey(object, direction == ToGrey ? clock / Duration : 1 - clock / Duration);
}

// ---- entering a room, and closing ----

void VMainRoomListDialog::LoadAndEnterRoom(const Ref<SceneObject>& roomIcon, Callback<> callback) {
    compAnimationMask->Init(roomIcon);
    PlayAnimation(LoadCloseAnimationName);
    closeSound = ButtonSound::None;
    closeAnimName = SwitchCloseAnimationName;
    waitForCloseAnimation = true;
    compRoomPanel->PlayRoomItemFadeIn(std::move(callback));
}

void VMainRoomListAnimationMask::Init(const Ref<SceneObject>& roomIcon) {
    Ref<SceneObject> root = roomIcon->Find("node/root");
    auto copy = [&](const char* path, const Ref<SceneObject>& to) { to->SetActive(root->Find(path)->Active()); };
    copy("background", goBackground);
    copy("higher", goDecorated);
    copy("icon", goIcon->object);
    copy("festival_mark/mark", goMark);
    copy("festival_mark/mark_forever", goMarkForever);
    copy("gift", goGift);
    goIcon->sprite = root->Find("icon")->Get<Image>()->sprite;
}

float VMainRoomListDialog::OnPop(Callback<> callback) {
    if (closeSound == ButtonSound::None) PlaySound("ui_switch_room");
    return VGameDialogBase::OnPop(std::move(callback));
}

float VMainRoomListDialog::Disappear(Callback<> callback, bool needDestroy) {
    if (std::exchange(waitForCloseAnimation, false))
        return DisappearAfterPause(std::move(callback), needDestroy, [this] { compRoomPanel->PlayRoomItemFadeOut(); });
    compRoomPanel->PlayRoomItemDisappear();
    return VGameDialogBase::Disappear(std::move(callback), needDestroy);
}
