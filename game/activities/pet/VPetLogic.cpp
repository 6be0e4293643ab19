#include "game/activities/pet/VPetLogic.h"

#include "game/activities/pet/VPetData.h"
#include "game/activities/pet/VPetHelper.h"
#include "game/home/records/FurniturePrices.h"
#include "game/home/records/VOwnedHousesData.h"
#include "game/playerdata/VUserData.h"
#include "game/resources/VResourceManagerEx.h"
#include "game/shell/popup/OfferNotice.h"
#include "game/shell/popup/OfferPopDialog.h"
#include "game/tables/VGameTableTools.h"
#include "game/ui/VMainWaitingDialog.h"
#include "game/ui/VUIManager.h"

LOGIC(VPetLogic, 750);

void VPetLogic::registerEvents() {
    OfferPopDialog(this, VPopEvent::pet_room_unlock, &TryPopUnlockPetRoom);
    VPetHelper::CacheToyConfig();
}

void VPetLogic::On(GameEvents::StoryEnd& e) {
    if (e.storyId == VPetHelper::PRE_NOTICE_STORY_ID) Delay(0, [] { Send<PetEvents::PetStateChange>(); });
}

void VPetLogic::On(GameEvents::UserDataLoaded&) {
    VPetHelper::TryUnlockPetRoom();
    Send<PetEvents::PetStateChange>();
}

// ---- the news of its room ----
void VPetLogic::On(GameEvents::ResourceBundleDownloadDone& e) {
    if (VPetHelper::GetPetRoomRelatedBundleNames().Contains(e.bundleName)) TellOfRoomNow();
}

// When the home is not calm the news comes with what opens by itself, the next time.
void VPetLogic::TellOfRoomNow() {
    if (IsHomeCalm()) TryPopUnlockPetRoom();
}

Ref<VGameDialogBase> VPetLogic::TryPopUnlockPetRoom() {
    const bool isHomeInFront = VUIManager::FindDialogByName("Main_Dialog") && VUIManager::GetDialogDepth() == 1;
    if (!isHomeInFront || !VPetHelper::ShouldPopUnlockDialogConsideringResource()) return nullptr;
    auto user = VUserData::Current();
    auto room = user->ownedHouses->getUnlockedRoom(VPetHelper::GetPetRoomEntry());
    if (room && !room->NeedDisplayBlueprint()) {
        user->PetData->IsPetRoomUnlockShow = true;  // he has been there
        return nullptr;
    }
    return VUIManager::PushDialog<VGameDialogBase>("Main_Pet_Room_Unlock_Dialog");
}

// ---- its bundle ----
Routine VPetLogic::LoadPetRes(Callback<bool> callback) {
    const bool isThere = VPetHelper::IsUIResourceDownloaded();
    if (isThere && !VPetHelper::IsUIResourceLoaded()) {
        const Hold waiting = VMainWaitingDialog::Wait();
        co_await VResourceManagerEx::PreloadResources({"pet"}, {});
    }
    callback(isThere);
}

// ---- furniture for it ----
void VPetLogic::On(GameEvents::ObtainFurniture& e) {
    auto furniture = VTableManager::GetFurnitureByID(e.furnitureId);
    int lookFrom1 = -1;
    auto group = furniture ? VGameTableTools::GetFurnitureGroupByFurId(furniture->Id, lookFrom1) : nullptr;
    if (!group) return;
    auto user = VUserData::Current();
    auto room = user->ownedHouses->getUnlockedRoom(group->RoomId);
    auto place = room ? room->getFurnitureGroup(group->Id) : nullptr;
    if (place && furniture->IsEarlyShow == 1) {
        place->ForceDecorate();
        Send(GameEvents::FrunitureGroupViewUpdate::Create(group->Id));
    }
    if (IsForPets(PriceKindOf(group, lookFrom1 - 1))) user->PetData->OwnerPetFurniture = true;
}
