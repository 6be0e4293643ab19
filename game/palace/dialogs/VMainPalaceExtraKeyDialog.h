// The side lines that wait for keys, and where keys come from: the newest room of the home, and the levels that
// the home's play button leads to.
#pragma once
#include "engine/ui/Image.h"
#include "engine/ui/ListView.h"
#include "engine/ui/Text.h"
#include "game/palace/PalaceKeys.h"
#include "game/ui/VGameDialogBase.h"

class VMainPalaceExtraKeyItem : public VComponentBase {
public:
    using Line = PalaceKeys::VPalaceExtraLineWrapper;
    void SetItemData(const Line& line);
    void PointOut();  // as the side line that he tapped on the map
    CLICK(OnUnlock);

private:
    NODE(Text, chapterName, extraLineName, requiredKeys, textDesc);
    NODE(Image, icon);
    Line _data;
};

class VMainPalaceExtraKeyDialog : public VGameDialogBase {
public:
    static Ref<VMainPalaceExtraKeyDialog> Push();
    void Init() { Show(-1); }
    void InitContentOffset(int chapterID, const Palace::NodeIndexKey& nodeIndex);
    void TryUnlockSubLine(const VMainPalaceExtraKeyItem::Line& line);

    CLICK(OnBtnCollectRoomKey);
    CLICK(OnBtnRefreshRoomKey);
    CLICK(OnBtnMatch3);

private:
    void Show(int selectIndex);
    void PlaceNewKeys();
    void SetBtn();
    bool UpdateCountdown();  // true: it is over
    static int NewestRoom();

    NODE(Text, keyNumber, btnLeftKeyCollectDesc, btnLeftKeyRefreshDesc);
    NODE(SceneObject, btnLeft, btnLeftKeyCollectNode, btnLeftKeyRefreshNode, btnRight, descUnlock);
    NODE(ListView, scrollView);
    List<VMainPalaceExtraKeyItem::Line> _itemData;
    RoutineHandle _countdown;
};
