#include "game/festival/packs/VMainFestivalFurniturePreviewDialog.h"

#include "game/events/Ask.h"
#include "game/room/VRoomView.h"
#include "game/runtime/GameUtils/Scene.h"
#include "game/runtime/GameUtils/Text.h"
#include "game/tables/queries/ShopQueries.h"
#include "game/ui/VUIManager.h"

TYPE_NAME(VMainFestivalFurniturePreviewDialog, "Main_Festival_Furniture_Preview_Dialog");

// Packs are also offered after a level of the weekly challenge, which lies over no home.
Ref<VRoomView> VMainFestivalFurniturePreviewDialog::ShownRoom() {
    auto root = Ask<GameEvents::QueryRoomRootNode, Ref<SceneObject>>();
    auto room = root ? GameUtils::FindChildTypeRecursive<VRoomView>(root) : nullptr;
    if (!room) {
        Log::Info("cannot find room view!");
        GameUtils::Prompt("TID_UI_NO_FURNITURE_PREVIEW_DESC");
    }
    return room;
}

void VMainFestivalFurniturePreviewDialog::Init(const List<int>& furnitureIds, const std::string& packageDialog,
                                               const PackageParameter& parameter, const ProductOffer& pack) {
    _packageDialog = packageDialog;
    _parameter = parameter;
    _pack = pack;
    buyButton->SetActive(pack && !ShopQueries::IsSoldOut(pack));
    PriceLabel->text = pack ? pack.Price() : "";
    show(furnitureIds);
}

void VMainFestivalFurniturePreviewDialog::Init(const List<int>& furnitureIds, OpenScene openScene, Callback<> closed) {
    _openScene = openScene;
    _closeCallback = std::move(closed);
    buyButton->SetActive(false);
    show(furnitureIds);
}

void VMainFestivalFurniturePreviewDialog::show(const List<int>& furnitureIds) {
    _room = ShownRoom();
    if (_room) _room->ShowFurniturePreview(furnitureIds);
}

void VMainFestivalFurniturePreviewDialog::leave() {
    if (_room) _room->HideFurniturePreview();
    CloseDialog();
}

void VMainFestivalFurniturePreviewDialog::CloseWithItsOffer() {
    const bool isOffered = _openScene == OpenScene::FurniturePackage;
    if (isClosing || !isOffered || VMainFestivalFurniturePackageDialog::SecondsLeft(_parameter.FestivalId) > 0) return;
    leave();
    std::exchange(_parameter.CloseCallback, nullptr)();
}

void VMainFestivalFurniturePreviewDialog::OnClose() {
    if (isClosing) return;
    leave();
    if (_openScene == OpenScene::TotalRecharge)
        return Send(TotalRechargeEvent::OpenTotalRechargeDialog::Create(std::exchange(_closeCallback, nullptr)));
    auto package = VUIManager::PushDialog<VMainFestivalFurniturePackageDialog>(_packageDialog,
                                                                               {.bundleName = _parameter.FestivalId});
    if (package)
        package->Init(_parameter.FestivalId, _parameter.IapId1, _parameter.IapId2, _parameter.FurnitureId,
                      std::exchange(_parameter.CloseCallback, nullptr), "furniture");
}
