// Where the player moves between rooms and houses: a tab for each kind of house, the houses of that kind, and the
// rooms of one of them.
#pragma once
#include "game/home/chapters/VRoomChapterHelper.h"
#include "game/room/dialogs/VRoomEntranceDialog.h"
#include "game/room/list/VMainRoomListHousePanel.h"
#include "game/room/list/VMainRoomListLockPage.h"
#include "game/room/list/VMainRoomListRoomPanel.h"

// Fades the picture beside it between colour and grey.
class VMainRoomListAnimationBackground : public VComponentBase {
public:
    static constexpr float Duration = 0.5f;
    enum Direction { Idle, ToGrey, ToColor };

    void StartFade(Direction to);
    void StopFade();  // shows at once how it would have ended

private:
    void Frame() override;

    float clock = 0;
    Direction direction = Idle;
};

// A still copy of the icon of the room that is entered.
class VMainRoomListAnimationMask : public VComponentBase {
public:
    void Init(const Ref<SceneObject>& roomIcon);

private:
    NODE(SceneObject, goBackground, goDecorated, goMark, goMarkForever, goGift);
    NODE(Image, goIcon);
};

class VMainRoomListDialog : public VRoomEntranceDialog {
public:
    using Kind = VRoomChapterCurrentRoomType;
    static constexpr const char* TemplateName = "Main_New_Room_Chapter_Dialog";
    static constexpr const char* LoadCloseAnimationName = "Main_Room_Chapter_change";
    static constexpr const char* SwitchCloseAnimationName = "Main_Room_Chapter_change2";
    static constexpr const char* NormalCloseAnimationName = "Main_Room_Chapter_disappear";

    VMainRoomListDialog() { closeAnimName = NormalCloseAnimationName; }
    void Init(int houseId, int roomId);
    RoomListPlace& Place() { return place; }
    void Refresh(int houseId, Kind roomType);
    void OnSwitchHouse(int houseId, int roomId);  // a room below 1: its newest one, or the first when all are finished
    void OnSwitchRoom(int previousRoomId, int currentRoomId);
    void LoadAndEnterRoom(const Ref<SceneObject>& roomIcon, Callback<> callback);

    static bool HasFestivalHouse() { return HasHouse(Kind::Festival); }
    static bool HasPetHouse() { return HasHouse(Kind::Pet); }
    static bool HasPalaceHouse() { return HasHouse(Kind::Palace); }
    static bool IsFestivalAvailable() { return VRoomChapterHelper::IsAnyFestivalHouseAvailable(); }  // nobody asks
    bool IsButtonAvailable() const { return isFestivalAvailable || isPetAvailable || isPalaceAvailable; }

    CLICK(OnClickMainHouse) { OpenTab(Kind::Normal); }
    CLICK(OnClickFestivalHouse) { OpenTab(Kind::Festival); }
    CLICK(OnClickPetHouse) { OpenTab(Kind::Pet); }
    CLICK(OnClickPalaceHouse) { OpenTab(Kind::Palace); }
    void OnClickEventHouse();  // no button calls it: rooms of events have no tab

    float OnPop(Callback<> callback) override;
    float Disappear(Callback<> callback = {}, bool needDestroy = true) override;

private:
    using House = Row<VTableHouse::Entry>;

    void Start() override;
    static bool HasHouse(Kind kind);
    void OpenTab(Kind kind);
    void ShowKind(int houseId, int roomId);
    void InitForeshowPage();
    void UpdateButton();
    bool IsOpen(House house) const;
    Row<VTableRoom::Entry> RoomToFocus(House house, int roomId) const;
    void ShowBackground(House house);

    NODE(Image, imgPreviousBg, imgCurrentBg);  // the second lies above the first, and fades
    NODE(VMainRoomListAnimationMask, compAnimationMask);
    NODE(VMainRoomListHousePanel, compHousePanel);
    NODE(VMainRoomListRoomPanel, compRoomPanel);
    NODE(VMainRoomListLockPage, compLockPage);
    NODE(SceneObject, goButtonPanel, goFestivalButtonRoot, goPetButtonRoot, goPalacebuttonRoot);
    NODE(SceneObject, goMainHouseNormal, goFestivalHouseNormal, goPetHouseNormal, goPalaceNormal);
    NODE(SceneObject, goMainHouseSelect, goFestivalHouseSelect, goPetHouseSelect, goPalaceSelect);
    NODE(SceneObject, goPetSelectRound, goPetSelectSharp, goFestivalSelectRound, goFestivalSelectSharp);
    NODE(SceneObject, goLightWithButton, goLightWithoutButton, goForeshowPage);
    NODE(Image, imgForeshowTitle, imgForeshowIcon);
    NODE(Text, imgForeshowDescription);

    RoomListPlace place;
    bool isFestivalAvailable = false, isPetAvailable = false, isPalaceAvailable = false;
    bool waitForCloseAnimation = false, enteringHome = false;
};
