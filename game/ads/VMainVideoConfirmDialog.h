// A look of furniture for a video, or for its price when there is no video.
#pragma once
#include "game/ui/VGameDialogBase.h"

class VFurnitureGroupView;
enum class PriceKind;

class VMainVideoConfirmDialog : public VGameDialogBase {
public:
    static inline bool IsRvDebug = false;  // for testers: moves at the start of a level come without their video

    void Init(Ref<VFurnitureGroupView> view, int selectShowId);
    CLICK(WatchRV);
    CLICK(Buy);
    void OnClose() override { OnCloseAndOpenSelectPanel(); }
    void OnBackKey() override { OnCloseAndOpenSelectPanel(); }

private:
    void InitFurnitureIcon();
    void OnCloseAndOpenSelectPanel();
    PriceKind KindOfPrice() const;
    int PaidItemId() const;
    void OnWatched();
    void OnPaid(int paidItemId);

    NODE(SceneObject, noAd, noAdButton, watchButton);
    NODE(Image, FurnitureIcon, priceIcon);
    NODE(Text, contentLabel, timeLabel, priceLabel);
    Ref<VFurnitureGroupView> _view;
    Row<VTableFurnitureGroup::Entry> _group;
    int _currentSelectShowId = 0, _itemId = -1, _price = -1;
    int _waiting = 0;  // seconds from the video to the look
};
