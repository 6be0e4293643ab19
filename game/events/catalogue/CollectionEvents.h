#pragma once
#include "game/activities/juice/VJuiceState.h"
#include "game/events/VGameEvent.h"
#include "game/match3/model/BoardEnumsFwd.h"
#include "game/tables/defs/VTableSnackRecipe.h"
#include "game/tables/defs/VTableToy.h"

class VGameDialogBase;
namespace VMatch3 {
class VEraseElement;
}

namespace JuiceProp {
EVENT(State) {
    VJuiceState state{};
    CREATE(state);
};
}  // namespace JuiceProp

namespace BakeCakeEvents {
EVENT(BakeCakeSettlement) {
    std::string storyId;
    CREATE(storyId);
};
EVENT(CloseBakeCakeDialog){};
EVENT(CollectCake) {
    int CakeId{};
    std::string UUID;  // of the play
    CREATE(CakeId, UUID);
};
EVENT(DebugSendCake) {
    int CakeId{}, CakeNum{};
    CREATE(CakeId, CakeNum);
};
EVENT(EraseAddBakeCakeFork){};
EVENT(OpenBakeCakeDialog){};
EVENT(TakeAllBakeCakeReward) {
    Ref<SceneObject> ChestTransform;
    ::Callback<List<int>> Callback;  // the chests that were opened
    CREATE(ChestTransform, Callback);
    UNHEARD(Callback({}));
};
EVENT(eraseBakeCakeFork) {
    Ptr<VMatch3::VEraseElement> element;
    CREATE(element);
};
}  // namespace BakeCakeEvents

namespace JuiceActiveEvent {
EVENT(AddJuiceElement) {
    Dict<VMatch3::VElementName, int> elements;
    CREATE(elements);
};
EVENT(BiCostTarget) {
    std::string eventId, flag, action, target;
    int afterAdd{}, addNum{};
    CREATE(eventId, flag, action, target, afterAdd, addNum);
};
// Neither sent nor heard yet.
EVENT(CollectElement) {
    int elemetId{}, count{};
    CREATE(elemetId, count);
};
EVENT(CollectOrder) {
    int orderId{};
    Callback<bool> callback;
    CREATE(orderId, callback);
    UNHEARD(callback(false));
};
// Neither sent nor heard yet.
EVENT(CollectReward) {
    int ChestId{};
    CREATE(ChestId);
};
}  // namespace JuiceActiveEvent

namespace PetEvents {
// Nobody sends this: the pet's bundle comes with its room. It is for who shows the pet elsewhere.
EVENT(LoadPetResAndDo) {
    Callback<bool> callback;  // whether they are there
    CREATE(callback);
    UNHEARD(callback(false));
};
EVENT(NotifyChangePetName){};
EVENT(PetRoomRelatedResDownloaded){};  // neither sent nor heard yet
EVENT(PetStateChange){};
EVENT(PreloadPetToyAudio) {
    List<Row<VTableToy::Entry>> toys;
    CREATE(toys);
};
}  // namespace PetEvents

namespace SnackBarEvents {
EVENT(CloseDialog){};  // neither sent nor heard yet
EVENT(CookRecipe) {
    Row<VTableSnackRecipe::Entry> Recipe;
    CREATE(Recipe);
};
EVENT(OpenDialog){};
EVENT(PlayButtonAnimation) {
    Ref<VGameDialogBase> emptyDialog;
    CREATE(emptyDialog);
};
EVENT(ShopMaterialChanged){};
EVENT(ShopState) {
    bool IsShopOpen{};
    CREATE(IsShopOpen);
};
EVENT(ShowRecipe) {
    Row<VTableSnackRecipe::Entry> Recipe;
    ::Callback<> Callback;
    CREATE(Recipe, Callback);
    UNHEARD(Callback());
};
}  // namespace SnackBarEvents

namespace GameEvents {
EVENT(AlbumLoadingAnimated){};
EVENT(AlbumLoadingComplete){};
// Photos of stories are collected in albums.
EVENT(ClaimAlbumChest) {
    int ChestId{};
    CREATE(ChestId);
};
EVENT(CloseAlbumDialog){};
EVENT(CloseJuiceStationDialog){};
// Shows or hides the bar with an album's reward, or with a title alone.
EVENT(EventRefreshAlbumRewardBar) {
    bool Show{};
    int AlbumEntryId{};
    std::string ExtraTitleTid;
    MAKER Create(bool Show, int AlbumEntryId, std::string ExtraTitleTid = {}) {
        return FILL(Show, AlbumEntryId, ExtraTitleTid);
    }
    MAKER Create(bool show, std::string titleId) { return Create(show, -1, std::move(titleId)); }
};
EVENT(LoadImageCompleted){};
// How many pictures to wait for.
EVENT(LoadImageNumbers) {
    int Num{};
    CREATE(Num);
};
EVENT(ShowPhotoDetail){};
}  // namespace GameEvents
