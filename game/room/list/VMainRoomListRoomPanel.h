// The rooms of a house, side by side. The one in the middle has the focus: its description and buttons stand below.
#pragma once
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/ListView.h"
#include "game/room/list/RoomListParts.h"
#include "game/room/list/VMainRoomListRoomIcon.h"

class VMainRoomListRoomPanel : public VComponentBase {
public:
    using Room = Row<VTableRoom::Entry>;
    using Icon = Ref<VMainRoomListRoomIcon>;
    static constexpr int ExtraItemCount = 2;  // a padding at each end, so that every room can reach the middle

    void Init(Room roomEntry);
    void SetActive(bool isActive);
    void GoToRoom(Room roomEntry, bool isSnapping);
    CLICK(OnClickEnter);

    void PlayRoomItemAppear();
    void PlayRoomItemDisappear();
    void PlayRoomItemFadeIn(Callback<> callback);
    void PlayRoomItemFadeOut();

private:
    void Start() override;
    void Frame() override { UpdateScrollView(); }
    Shared<ListRow> OnGetRoomByIndex(ListView& list, int index);
    bool IsPadding(int index) const { return index < 1 || index > _rooms.Count(); }
    List<Icon> ShownIcons() const;
    void UpdateScrollView();
    void AdjustRoomPanelSize(const Icon& icon);
    void TrySwitchCurrentRoom(const Icon& icon);
    void UpdateLights();
    void UpdateDescription();
    void UpdateButton();
    void RoomStateChange(int roomId);

    NODE(ListView, compScrollView);
    NODE(SceneObject, goButtonContainer, goButtonWaiting, goButtonDownloading, goButtonUnlock);
    NODE(Text, goTextDownloading, goTextWaiting, txtRoomDescription);
    NODE(VMainRoomListKindMarks, kindMarks);
    NODE(CanvasGroup, cgUnlockedLight, cgDecoratedLight, cgUnlockedLightNoButton, cgDecoratedLightNoButton);

    List<Room> _rooms;
    Icon compCurrentRoom;  // in the middle; the list may give it to another room
    float _paddingWidth = 0;
};
