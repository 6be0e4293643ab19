// Shows furniture in its room before the player has it.
#pragma once
#include "game/festival/packs/VMainFestivalFurniturePackageDialog.h"

class VRoomView;

class VMainFestivalFurniturePreviewDialog : public VGameDialogBase {
public:
    enum class OpenScene { FurniturePackage, TotalRecharge };
    using PackageParameter = VMainFestivalFurniturePackageDialog::InitParameter;
    static Ref<VRoomView> ShownRoom();  // the player is told when there is none

    void Init(const List<int>& furnitureIds, const std::string& packageDialog, const PackageParameter& parameter,
              const ProductOffer& pack);
    void Init(const List<int>& furnitureIds, OpenScene openScene, Callback<> closed);
    void OnClose() override;  // back to who has opened it
    CLICK(OnClickBuy) { Send(GameEvents::IAP_BuyProduct::Create(_pack, "pop_up")); }

private:
    ON(GameEvents::IAP_PurchaseSuccessFinal) { leave(); }
    void Wake() override { SetIgnoreMask(true); }
    void Enabled() override {
        Repeat(1, [this] { CloseWithItsOffer(); });
    }
    void CloseWithItsOffer();
    void show(const List<int>& furnitureIds);
    void leave();

    NODE(Text, PriceLabel);
    NODE(SceneObject, buyButton);
    Ref<VRoomView> _room;
    OpenScene _openScene = OpenScene::FurniturePackage;
    std::string _packageDialog;
    PackageParameter _parameter;
    Callback<> _closeCallback;
    ProductOffer _pack;
};
