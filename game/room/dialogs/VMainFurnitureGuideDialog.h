// Presents furniture that the player got outside the decoration panels, with what came beside it, and leads to its
// place.
#pragma once
#include "game/shop/IIapPurchaseSuccessDialog.h"
#include "game/shop/VExtraRewardData.h"
#include "game/ui/VGameDialogBase.h"

class VMainFurnitureGuideDialog : public VGameDialogBase, public IIapPurchaseSuccessDialog {
public:
    void Init(int furnitureItemId, const List<VExtraRewardData>& rewards, Callback<> callback = {});
    void Init(Row<VTableIapStore::Entry> entry, Callback<> callback) override;
    void InitCountDownGetFurniture(int furnitureItemId, Callback<> callback = {});

    CLICK(OnConfirm);
    CLICK(OnOnlyClose) { CloseDialog(); }  // nothing follows; no button calls it yet
    void OnClose() override;

private:
    void InitFurnitureIcon();
    void SetFurnitureIcon(const std::string& picture);
    void ShowRewards(const List<VExtraRewardData>& rewards);
    Row<VTableFurniture::Entry> Furniture() const;
    Row<VTableRoom::Entry> FindTargetRoom() const;
    Ref<VRoomData> FindCurrentRoom() const;
    void GoTo(Row<VTableRoom::Entry> room);

    NODE(Image, FurnitureIcon);
    NODE(SceneObject, RewardContainer, RewardItem);  // the latter with "Image" and "Text"

    int _id = 0;  // in both tables
    Row<VTableItem::Entry> _itemEntry;
    Row<VTableFurniture::Entry> _furnitureEntry;
    Callback<> _closeCallback;
    bool _isCountDownGetFurniture = false;
};
