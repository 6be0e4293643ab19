// The houses of the kind that the room list shows.
#pragma once
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/ListView.h"
#include "game/runtime/VComponentBase.h"

// An icon in the house list, which may be given one house after another. Init has to come before a
// tap, since OnClick calls the stored callback without a test.
class VMainRoomListHouseIcon : public VComponentBase {
public:
    void Init(Row<VTableHouse::Entry> houseEntry, Action clickCallback);
    void SetSelected(bool selected);
    CLICK(OnClick) { callbackClick(); }

    // Null until the first Init. The panel compares it with the tapped house to move the mark.
    Row<VTableHouse::Entry> HouseEntry;

private:
    void Start() override;
    void ShowGift();

    NODE(Image, imgAvatar, imgHighlight);
    NODE(Text, txtTitle);
    NODE(SceneObject, imgLock, imgBackground, imgBackgroundSelected, houseReturnSign, tfGiftParent);

    Action callbackClick;
};

class VMainRoomListHousePanel : public VComponentBase {
public:
    void Init();
    void OnClickHouseIcon(Row<VTableHouse::Entry> houseEntry);

private:
    // Without raycasts the panel takes no touches but stays visible.
    ON(RoomListEvent::SetListViewTouchEnable, e) { object->GetOrAdd<CanvasGroup>()->blocksRaycasts = e.Enable; }
    void InitScrollView();
    void ScrollToCurrentHouse();
    Shared<ListRow> OnGetHouseIconByIndex(ListView& list, int index);
    int IndexOfCurrentHouse() const;

    NODE(ListView, compScrollView);

    // In the order of the rows: a row's index is an index into this list, so a change here needs
    // InitScrollView again.
    List<Row<VTableHouse::Entry>> _houses;
};
